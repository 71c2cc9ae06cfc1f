#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// Adds the screens that all levels share.
void AddSharedScreens(Scene& scene);

}  // namespace game
