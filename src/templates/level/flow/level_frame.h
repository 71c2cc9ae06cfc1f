#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// What every level has besides its layout: its flow and modes, the managers of play, sun, camera and HUD.
void BuildLevelFrame(Scene& scene);

}  // namespace game
