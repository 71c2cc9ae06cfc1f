#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// Adds the components that report a level's events to analytics.
void AddAnalytics(Scene& scene);

}  // namespace game
