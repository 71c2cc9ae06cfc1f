#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// Adds the managers that outlive the scenes, on one object. If there is such an object already, the new one
// is removed at once.
void AddPersistentObject(Scene& scene);

// Builds the shared scene that is loaded beside every level.
void BuildCoreScene(Scene& scene);

}  // namespace game
