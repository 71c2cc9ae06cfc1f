#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class Camera;
class SceneObject;
}  // namespace engine

namespace game {

// The camera through which the player sees the level; set by the component that makes it follow the hero.
struct GameView {
    static inline Ref<Camera> camera;
    static inline Ref<SceneObject> mount;  // has the camera's rotation, but doesn't shake with it
};

}  // namespace game
