#include "game/character/camera_controller.h"

#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/core/play/game_view.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/level_floor.h"

namespace game {
namespace {
constexpr float kTiltEase = 0.1f;       // share of the missing tilt that is made up in each tick
constexpr float kProposalEase = 0.05f;  // the same, of everything while the shop is open
constexpr float kZoomedOut = 1.5f, kZoomOutSpeed = 0.07f;
constexpr float kOutside = 2;          // metres of what lies outside that may be seen
constexpr float kMostAside = 0.4f;     // of the way from the hero to the edge of the picture
constexpr float kMainMenuDrop = 4.3f;  // metres the arm stands below the hero in the main menu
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
    GameView::arm = armTransform;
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
    armTransform->SetLocalPosition(initialArmPosition_);
    if (Target) Object().SetPosition(Target->Position());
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

// Near an outer wall the picture shows more of the level and less of what lies around it: who comes from
// behind can be seen. The hero then stands a little aside.
Vec3 CameraController2::LeanInwards(Vec3 place) const {
    const bool followsHero = Character::instance && Target.Get() == &Character::instance->Object();
    if (!LevelFloor::instance || !Gameplay::begun || !followsHero || isLockedToXAxis_ || AngleY != 0)
        return place;
    const Vec3 eye = pivotTransform->Position() - Object().Position();
    const Vec2 screen = Input::ScreenSize();
    const float half = Radians(cameraObj->fieldOfView / 2), tilt = std::atan2(eye.y, -eye.z);
    const float side = glm::length(eye) * std::tan(half) * screen.x / screen.y;
    const float ahead = eye.z + eye.y / std::tan(tilt - half), behind = eye.z + eye.y / std::tan(tilt + half);

    // As much as the picture may see of each side, or both alike.
    const auto keep = [](float at, float from, float to, float before, float after) {
        const float low = from - kOutside - before, high = to + kOutside - after;
        const float wanted = low > high ? (low + high) / 2 : std::clamp(at, low, high);
        return at + std::clamp(wanted - at, -after * kMostAside, -before * kMostAside);
    };
    const Rect& floor = LevelFloor::instance->area;
    place.x = keep(place.x, floor.x, floor.x + floor.width, -side, side);
    place.z = keep(place.z, floor.y, floor.y + floor.height, behind, ahead);
    return place;
}

void CameraController2::Follow() {
    Vec3 angles = ToEuler(armTransform->LocalRotation());
    angles.x += DeltaAngle(angles.x, TargetAngleX) * kTiltEase;
    angles.y = AngleY;
    armTransform->SetLocalRotation(FromEuler(angles));

    if (Target) {
        const Vec3 now = Object().Position();
        Vec3 next = SmoothDamp(now, LeanInwards(Target->ToWorld(TargetLocalOffset)), positionVelocity_,
                               smoothSpeed, Time::Delta());
        if (isLockedToXAxis_) next = SetX(now, next.x);
        Object().SetPosition(next);
    }

    currentDistance_ += (targetDistance_ - currentDistance_) * Clamp01(distanceChangeSpeed_);
    armTransform->SetLocalScale(SmoothDamp(armTransform->LocalScale(), CalculateArmScale(currentDistance_),
                                           armScaleVelocity_, smoothSpeed, Time::Delta()));
}

}  // namespace game
