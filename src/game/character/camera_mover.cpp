#include "game/character/camera_mover.h"

#include "engine/tweens/object_tweens.h"
#include "game/character/camera_controller.h"

namespace game {
namespace {
void Call(const CameraMover::Action& action) {
    if (action) action();
}
}  // namespace

CameraMover::CameraMover(CameraController2& cameraController)
    : cameraController_(&cameraController),
      camTarget_(&cameraController.Object().Scene()->Create("CamTarget")) {}

void CameraMover::TakeTheEye() {
    isMoving_ = true;
    if (cameraController_->Target) camTarget_->SetPosition(cameraController_->Target->Position());
    cameraController_->Target = camTarget_;
}

void CameraMover::MoveCameraToPosition(Vec3 targetPos, float startDelay, float timeToMove,
                                       Action onComplete) {
    if (isMoving_) return;
    TakeTheEye();
    tween::Move(*camTarget_, targetPos, timeToMove)
        .SetDelay(startDelay)
        .OnComplete(this, [this, onComplete = std::move(onComplete)] {
            isMoving_ = false;
            Call(onComplete);
        });
}

void CameraMover::SaveCameraTarget() { savedTarget_ = cameraController_->Target; }
void CameraMover::RestoreCameraTarget() { cameraController_->Target = savedTarget_; }

void CameraMover::MoveBackToStoredTarget(float time, Action onComplete) {
    MoveCameraToPosition(savedTarget_->Position(), 0, time, std::move(onComplete));
}

void CameraMover::MoveCameraToPositionStayAndBack(float startDelay, Vec3 targetPos, float timeToPosition,
                                                  Action onPosition, float timeToStay, float timeToReturn,
                                                  Action onReturn) {
    if (isMoving_) return;
    SaveCameraTarget();
    const Vec3 home = savedTarget_ ? savedTarget_->Position() : camTarget_->Position();
    TakeTheEye();
    Sequence way(camTarget_.Get());
    way.AppendInterval(startDelay)
        .Append(tween::Move(*camTarget_, targetPos, timeToPosition))
        .AppendCallback(std::move(onPosition))
        .AppendInterval(timeToStay)
        .Append(tween::Move(*camTarget_, home, timeToReturn))
        .AppendCallback([self = Ref<CameraMover>(this), this, onReturn = std::move(onReturn)] {
            if (!self) return;
            RestoreCameraTarget();
            isMoving_ = false;
            Call(onReturn);
        });
}

}  // namespace game
