#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// The screens of every folder.
void AddSharedScreens(Scene& scene);

}  // namespace game
