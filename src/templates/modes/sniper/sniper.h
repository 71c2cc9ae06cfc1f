#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

class GameModeController;
class ThingCatalogue;

void AddSniperThings(ThingCatalogue& catalogue);
// Adds the scope and its controls to a level with a sniper's nest. Call it after the HUD was built.
void AddSniperScreen(Scene& scene);

}  // namespace game
