#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
class SceneObject;
}  // namespace engine

namespace game {

// Adds the managers that every level has: in the game, on the test range and in tests. Code may rely on them
// everywhere. Returns the object that holds them.
SceneObject& AddManagers(Scene& scene);

}  // namespace game
