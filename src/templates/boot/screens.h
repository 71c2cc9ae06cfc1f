#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// Adds the screens of all folders of templates.
void AddSharedScreens(Scene& scene);

}  // namespace game
