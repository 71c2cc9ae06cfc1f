#include "game/modes/sniper/sniper_camera.h"

#include "engine/render/camera.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/modes/sniper/sniper_balance.h"
#include "game/modes/sniper/sniper_controls.h"
#include "game/modes/sniper/sniper_shooter.h"
#include "game/weapons/visuals/reach_rings.h"

namespace game {
namespace {
// Angles from -180 to 180, so that borders on both sides of straight ahead can be compared.
Vec3 Signed(Vec3 angles) {
    for (int axis = 0; axis < 3; ++axis)
        if (angles[axis] > 180) angles[axis] -= 360;
    return angles;
}
}  // namespace

void SniperCamera::Init(const CameraData& aiming, float horizontalAngleSpan, float verticalAngleSpan,
                        float aimingFov) {
    CameraController2& follow = *CameraController2::instance;
    follow.SetEnabled(false);  // otherwise CameraController2 would go on following the hero
    camera_ = follow.cameraObj;
    pivot_ = follow.pivotTransform;
    ShowPlay(false);
    StopListening();  // so that a second call of Init() doesn't subscribe twice
    Listen<&SniperCamera::Turn>(SniperControls::EventDragged);
    Listen<&SniperCamera::Recoil>(SniperShooter::EventShot);
    Listen<&SniperCamera::ZoomIn>(SniperShooter::EventSnipingEntered);
    Listen<&SniperCamera::LeaveScope>(SniperShooter::EventSnipingExited);
    Listen<&SniperCamera::DeInit>(SniperShooter::EventAllTargetsKilled);
    Listen<&SniperCamera::DeInit>(PlayerStatsHandler::instance->EventDeath);
    if (!originalCameraData_) originalCameraData_.emplace(*pivot_, camera_->fieldOfView, true);
    aimingCameraData_ = aiming;
    aimingFov_ = aimingFov;
    SwitchToPosition(aiming);
    const Vec3 half{horizontalAngleSpan / 2, verticalAngleSpan / 2, 0};
    minBorder_ = Signed(aiming.EulerAngles()) - half;
    maxBorder_ = Signed(aiming.EulerAngles()) + half;
}

void SniperCamera::DeInit() {
    StopListening();
    if (!originalCameraData_) return;
    ShowPlay(true);
    StopMoving();
    SwitchToPosition(*originalCameraData_);
    originalCameraData_.reset();
    if (CameraController2::instance) CameraController2::instance->SetEnabled(true);
}

// Shows or hides the aids for the view from above, such as the weapon's range, which would hang in the air
// before the scope.
void SniperCamera::ShowPlay(bool shown) {
    camera_->seesThroughWalls = shown;
    for (WeaponRadiusShower* reach :
         Character::instance->Object().GetComponentsInChildren<WeaponRadiusShower>(true))
        reach->Object().SetActive(shown);
}

Vec3 SniperCamera::GetPosition() { return instance->camera_->Object().Position(); }
Vec3 SniperCamera::GetDirection() { return instance->camera_->Object().Forward(); }

// --- moving

void SniperCamera::SwitchToPosition(const CameraData& data) {
    if (data.IsLocalPosition()) {
        tween::MoveLocal(*pivot_, data.Position(), transitionTime);
        // Turns in the parent's space, since the parent may turn meanwhile, which would leave the view askew.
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
