#pragma once
#include <functional>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class CameraController2;

// Moves the camera to another place, and back to the object that it followed.
class CameraMover : public Tracked {
public:
    using Action = std::function<void()>;
    explicit CameraMover(CameraController2& cameraController);

    bool IsMoving() const { return isMoving_; }
    // These two do nothing, and never call back, while another move is going on. Times are in seconds.
    void MoveCameraToPosition(Vec3 targetPos, float startDelay, float timeToMove, Action onComplete);
    void MoveCameraToPositionStayAndBack(float startDelay, Vec3 targetPos, float timeToPosition,
                                         Action onPosition, float timeToStay, float timeToReturn,
                                         Action onReturn);

    void SaveCameraTarget();
    void RestoreCameraTarget();
    void MoveBackToStoredTarget(float time, Action onComplete);

private:
    void TakeTheEye();

    Ref<CameraController2> cameraController_;
    Ref<SceneObject> camTarget_, savedTarget_;
    bool isMoving_ = false;
};

}  // namespace game
