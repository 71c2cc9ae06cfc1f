#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// Reports what happens in a level.
void AddAnalytics(Scene& scene);

}  // namespace game
