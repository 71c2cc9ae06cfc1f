#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// Adds the managers that outlive the scenes, on one object. If there is such an object already, the new one
// is removed at once.
void AddPersistentObject(Scene& scene);

// Builds kCoreScene, which is loaded beside each level and beside the tower's hub.
void BuildCoreScene(Scene& scene);

}  // namespace game
