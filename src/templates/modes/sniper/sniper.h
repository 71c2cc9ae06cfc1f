#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

class GameModeController;
class ThingCatalogue;

void AddSniperThings(ThingCatalogue& catalogue);
// Adds what a level with a sniper's place needs besides. Call it after the HUD was built.
void AddSniperScreen(Scene& scene);

}  // namespace game
