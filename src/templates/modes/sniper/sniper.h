#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

class GameModeController;
class ThingCatalogue;

void AddSniperThings(ThingCatalogue& catalogue);
// What a level with a sniper's place needs besides; the HUD must stand already.
void AddSniperScreen(Scene& scene);

}  // namespace game
