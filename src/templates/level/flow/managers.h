#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
class SceneObject;
}  // namespace engine

namespace game {

// The managers that are always there while a level is: in the game, on the test range and in tests. Whoever
// adds one here may rely on it everywhere. Returns the object that holds them.
SceneObject& AddManagers(Scene& scene);

}  // namespace game
