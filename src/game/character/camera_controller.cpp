#include "game/character/camera_controller.h"

#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/core/play/game_view.h"
#include "game/core/play/gameplay.h"

namespace game {
namespace {
constexpr float kTiltEase = 0.1f;       // fraction of the remaining tilt made in each tick
constexpr float kProposalEase = 0.05f;  // the same for the whole view in the shop, at a camera speed of 1
constexpr float kZoomedOut = 1.5f, kZoomOutSpeed = 0.07f;
constexpr float kMainMenuDrop = 4.3f;  // metres the arm stands below the hero with `mainmenu`
}  // namespace

void CameraController2::OnCreated() {
    initialArmPosition_ = armTransform->LocalPosition();
    TargetAngleX = ToEuler(armTransform->LocalRotation()).x;
    AngleY = 0;
    distanceChangeSpeed_ = startDistSpeed;
    currentDistance_ = startDistanceK;
}

void CameraController2::OnEnabled() {
    SingletonMono::OnEnabled();
    GameView::camera = cameraObj;
    GameView::mount = pivotTransform;
}

void CameraController2::OnStarted() {
    if (Character::instance) Target = &Character::instance->Object();
    if (Target) Object().SetPosition(Target->Position());
    armTransform->SetLocalScale(CalculateArmScale(mainmenu ? mainmenuDist : currentDistance_));
    targetDistance_ = 1;
    if (mainmenu && Target) armTransform->SetPosition(Target->Position() - kUp * kMainMenuDrop);
}

void CameraController2::StartGame() {
    isOnProposal_ = false;
    const Vec3 arm = armTransform->Position();
    if (Target) Object().SetPosition(Target->Position());
    armTransform->SetPosition(arm);  // the arm stays where it is, and eases back in Follow()
    targetDistance_ = 1;
    armTransform->SetLocalScale(CalculateArmScale(currentDistance_));
    distanceChangeSpeed_ = startDistSpeed;
}

void CameraController2::ChangeCamDistance(float distance, float speed) {
    targetDistance_ = distance;
    distanceChangeSpeed_ = speed;
}

void CameraController2::ChangeCamDistance(float distance) {
    currentDistance_ = targetDistance_ = distance;
    armTransform->SetLocalScale(CalculateArmScale(distance));
}

void CameraController2::InitialZoomOut(bool instant) {
    if (instant) {
        ChangeCamDistance(kZoomedOut);
    } else {
        ChangeCamDistance(kZoomedOut, kZoomOutSpeed);
    }
}

void CameraController2::SetOnProposal(float cameraSpeed, float cameraDistance) {
    isOnProposal_ = true;
    proposalCameraSpeed_ = cameraSpeed;
    ChangeCamDistance(cameraDistance);
}

void CameraController2::OnCameraFrame() {
    if (Time::Delta() == 0) return;  // a paused game's picture stands still
    if (mainmenu) {
        TurnAround();
    } else if (isOnProposal_) {
        FrameProposal();
    } else {
        Follow();
    }
}

void CameraController2::TurnAround() {
    armTransform->SetLocalRotation(Yaw(mainmenuRotSpeed * Time::Delta()) * armTransform->LocalRotation());
}

void CameraController2::FrameProposal() {
    const Framing& framing = IsShop(Gameplay::mode) ? proposalShop : proposalStart;
    const float part = Clamp01(proposalCameraSpeed_ * kProposalEase);
    if (Target)
        armTransform->SetPosition(Lerp(armTransform->Position(), Target->Position() - framing.shift, part));
    const Vec3 angles = ToEuler(armTransform->LocalRotation());
    armTransform->SetLocalRotation(
        FromEuler({Lerp(angles.x, framing.angle, part), angles.y + DeltaAngle(angles.y, 0) * part,
                   angles.z + DeltaAngle(angles.z, 0) * part}));
    armTransform->SetLocalScale(Lerp(armTransform->LocalScale(), CalculateArmScale(framing.distance), part));
    currentDistance_ = framing.distance;
}

void CameraController2::Follow() {
    Vec3 angles = ToEuler(armTransform->LocalRotation());
    angles.x += DeltaAngle(angles.x, TargetAngleX) * kTiltEase;
    angles.y = AngleY;
    armTransform->SetLocalRotation(FromEuler(angles));
    armTransform->SetLocalPosition(SmoothDamp(armTransform->LocalPosition(), initialArmPosition_,
                                              armPositionVelocity_, smoothSpeed, Time::Delta()));

    if (Target) {
        const Vec3 now = Object().Position();
        Vec3 next = SmoothDamp(now, Target->ToWorld(TargetLocalOffset), positionVelocity_, smoothSpeed,
                               Time::Delta());
        if (isLockedToXAxis_) next = SetX(now, next.x);
        Object().SetPosition(next);
    }

    currentDistance_ += (targetDistance_ - currentDistance_) * Clamp01(distanceChangeSpeed_);
    armTransform->SetLocalScale(SmoothDamp(armTransform->LocalScale(), CalculateArmScale(currentDistance_),
                                           armScaleVelocity_, smoothSpeed, Time::Delta()));
}

}  // namespace game
