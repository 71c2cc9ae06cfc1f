#include "game/modes/sniper/sniper_camera.h"

#include "engine/render/camera.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/modes/sniper/sniper_balance.h"
#include "game/modes/sniper/sniper_controls.h"
#include "game/modes/sniper/sniper_shooter.h"

namespace game {
namespace {
// From -180 to 180, so that borders on both sides of straight ahead can be compared.
Vec3 Signed(Vec3 angles) {
    for (int axis = 0; axis < 3; ++axis)
        if (angles[axis] > 180) angles[axis] -= 360;
    return angles;
}
}  // namespace

void SniperCamera::Init(const CameraData& aiming, float horizontalAngleSpan, float verticalAngleSpan,
                        float aimingFov) {
    CameraController2& follow = *CameraController2::instance;
    follow.SetEnabled(false);  // it would carry the view along with the hero
    camera_ = follow.cameraObj;
    pivot_ = follow.pivotTransform;
    Listen(true);
    if (!originalCameraData_) originalCameraData_.emplace(*pivot_, camera_->fieldOfView, true);
    aimingCameraData_ = aiming;
    aimingFov_ = aimingFov;
    SwitchToPosition(aiming);
    const Vec3 half{horizontalAngleSpan / 2, verticalAngleSpan / 2, 0};
    minBorder_ = Signed(aiming.EulerAngles()) - half;
    maxBorder_ = Signed(aiming.EulerAngles()) + half;
}

void SniperCamera::DeInit() {
    Listen(false);
    if (!originalCameraData_) return;
    StopMoving();
    SwitchToPosition(*originalCameraData_);
    originalCameraData_.reset();
    if (CameraController2::instance) CameraController2::instance->SetEnabled(true);
}

void SniperCamera::Listen(bool listen) {
    SniperControls::EventDragged.Remove<&SniperCamera::Turn>(this);
    SniperShooter::EventShot.Remove<&SniperCamera::Recoil>(this);
    SniperShooter::EventSnipingEntered.Remove<&SniperCamera::ZoomIn>(this);
    SniperShooter::EventSnipingExited.Remove<&SniperCamera::LeaveScope>(this);
    SniperShooter::EventAllTargetsKilled.Remove<&SniperCamera::DeInit>(this);
    if (PlayerStatsHandler::instance)
        PlayerStatsHandler::instance->EventDeath.Remove<&SniperCamera::DeInit>(this);
    if (!listen) return;
    SniperControls::EventDragged.Add<&SniperCamera::Turn>(this);
    SniperShooter::EventShot.Add<&SniperCamera::Recoil>(this);
    SniperShooter::EventSnipingEntered.Add<&SniperCamera::ZoomIn>(this);
    SniperShooter::EventSnipingExited.Add<&SniperCamera::LeaveScope>(this);
    SniperShooter::EventAllTargetsKilled.Add<&SniperCamera::DeInit>(this);
    PlayerStatsHandler::instance->EventDeath.Add<&SniperCamera::DeInit>(this);
}

Vec3 SniperCamera::GetPosition() { return instance->camera_->Object().Position(); }
Vec3 SniperCamera::GetDirection() { return instance->camera_->Object().Forward(); }

// --- moving

void SniperCamera::SwitchToPosition(const CameraData& data) {
    if (data.IsLocalPosition()) {
        tween::MoveLocal(*pivot_, data.Position(), transitionTime);
        // In its parent, which may turn meanwhile: the view must not stay askew.
        const Quat turn = glm::inverse(pivot_->Parent()->Rotation()) * FromEuler(data.EulerAngles());
        tween::RotateLocal(*pivot_, ToEuler(turn), transitionTime);
    } else {
        tween::Move(*pivot_, data.Position(), transitionTime);
        tween::Rotate(*pivot_, data.EulerAngles(), transitionTime);
    }
    ZoomTo(data.Fov(), transitionTime);
}

void SniperCamera::ZoomTo(float fieldOfView, float seconds) {
    tween::Kill(camera_.Get());
    tween::To(
        camera_.Get(), [this] { return camera_->fieldOfView; },
        [this](float angle) { camera_->fieldOfView = angle; }, fieldOfView, seconds);
}

void SniperCamera::StopMoving() {
    tween::Kill(&camera_->Object());
    tween::Kill(pivot_.Get());
}

void SniperCamera::ZoomIn() {
    StopMoving();
    ZoomTo(aimingFov_, changingFovTime);
}

void SniperCamera::Turn(Vec2 degrees) {
    if (!SniperShooter::IsTargeting()) return;
    const Vec3 angles = Signed(ToEuler(pivot_->Rotation()) + Vec3(degrees, 0));
    pivot_->SetRotation(FromEuler(glm::clamp(angles, minBorder_, maxBorder_)));
}

void SniperCamera::Recoil(bool) {
    const Vec3 rest = ToEuler(pivot_->Rotation());
    Sequence kick(pivot_.Get());
    kick.Append(tween::Rotate(*pivot_, rest - Vec3(SniperBalance::RecoilAngle, 0, 0), recoilTime / 2));
    kick.Append(tween::Rotate(*pivot_, rest, recoilTime / 2));
}

}  // namespace game
