#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class Camera;
class SceneObject;
}  // namespace engine

namespace game {

// Through what the player sees the level; set by the camera that follows the hero.
struct GameView {
    static inline Ref<Camera> camera;
    static inline Ref<SceneObject> arm;  // its rotation is that of the picture, whatever shakes the camera
};

}  // namespace game
