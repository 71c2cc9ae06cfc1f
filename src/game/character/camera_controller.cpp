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
constexpr float kOutside = 2;  // metres of what lies outside that may be seen
constexpr float kHud = 0.08f;  // part of the picture that the counters cover at the top
// How far the hero may stand from the middle, as parts of the way to the edges of the picture.
struct Leeway {
    float aside, up, down;
};
constexpr Leeway kAlone{0.55f, 0.2f, 0.35f}, kInDuel{0.7f, 0.35f, 0.35f};
constexpr float kAround = 2.2f;                           // metres that are seen around an opponent
constexpr float kFarthestDuel = 1.6f, kDuelTime = 0.35f;  // factor of the distance, seconds to get there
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
    const Vec3 arm = armTransform->Position();
    if (Target) Object().SetPosition(Target->Position());
    armTransform->SetPosition(arm);  // it comes back while it follows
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

// What can be seen of the ground besides what the HUD covers at the top.
CameraController2::Sight CameraController2::SightOfGround() const {
    const Vec3 eye = pivotTransform->Position() - Object().Position();
    const Vec2 screen = Input::ScreenSize();
    const float rise = std::tan(Radians(cameraObj->fieldOfView / 2)), tilt = std::atan2(eye.y, -eye.z);
    const auto along = [&](float height) {
        return eye.z + eye.y / std::tan(tilt - std::atan(rise * height));
    };
    const float distance = glm::length(eye);
    return {.side = distance * rise * screen.x / screen.y,
            .widening = -eye.z / distance / distance,
            .ahead = along(1 - 2 * kHud),
            .behind = -along(-1)};
}

bool CameraController2::ShowsPlay() const {
    const bool followsHero = Character::instance && Target.Get() == &Character::instance->Object();
    return followsHero && Gameplay::begun && !isLockedToXAxis_ && AngleY == 0;
}

// Near an outer wall the picture shows more of the level and less of what lies around it: who comes from
// behind can be seen. A duel is shown with both who fight. The hero then stands a little aside.
Vec3 CameraController2::FindPlace(Vec3 hero) const {
    if (!ShowsPlay() || !LevelFloor::instance) return hero;
    const Sight sight = SightOfGround();
    // As much as the picture may see of each side, or both alike.
    const auto within = [](float at, float from, float to, float before, float after) {
        const float low = from - kOutside + before, high = to + kOutside - after;
        return low > high ? (low + high) / 2 : std::clamp(at, low, high);
    };
    const Rect& floor = LevelFloor::instance->area;
    Vec3 place = hero;
    place.x = within(hero.x, floor.x, floor.x + floor.width, sight.side, sight.side);
    place.z = within(hero.z, floor.y, floor.y + floor.height, sight.behind, sight.ahead);
    if (Opponent) {
        const Vec3 other = Opponent->Position();
        place.z = std::clamp(place.z, other.z - sight.ahead + kAround, other.z + sight.behind - kAround);
        const float row = sight.side * (1 + sight.widening * (other.z - place.z));
        const float side = std::max(0.0f, row - kAround);
        place.x = std::clamp(place.x, other.x - side, other.x + side);
    }
    const Leeway& leeway = Opponent ? kInDuel : kAlone;
    const float aside = sight.side * leeway.aside;
    place.x = std::clamp(place.x, hero.x - aside, hero.x + aside);
    place.z = std::clamp(place.z, hero.z - sight.ahead * leeway.up, hero.z + sight.behind * leeway.down);
    return place;
}

// How much farther away the camera has to stand for both to be seen.
float CameraController2::FindDuelDistance() const {
    if (!ShowsPlay() || !Opponent) return 1;
    const Vec3 way = Opponent->Position() - Target->Position();
    const Sight sight = SightOfGround();
    const float side = sight.side * (1 + kInDuel.aside + sight.widening * way.z);
    const float length =
        way.z > 0 ? sight.ahead + sight.behind * kInDuel.down : sight.behind + sight.ahead * kInDuel.up;
    const float missing = std::max((std::abs(way.x) + kAround) / side, (std::abs(way.z) + kAround) / length);
    return std::clamp(missing * armTransform->LocalScale().x, 1.0f, kFarthestDuel);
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
        Vec3 next = SmoothDamp(now, FindPlace(Target->ToWorld(TargetLocalOffset)), positionVelocity_,
                               smoothSpeed, Time::Delta());
        if (isLockedToXAxis_) next = SetX(now, next.x);
        Object().SetPosition(next);
    }

    currentDistance_ += (targetDistance_ - currentDistance_) * Clamp01(distanceChangeSpeed_);
    duelDistance_ =
        SmoothDamp(duelDistance_, FindDuelDistance(), duelDistanceVelocity_, kDuelTime, Time::Delta());
    armTransform->SetLocalScale(SmoothDamp(armTransform->LocalScale(),
                                           CalculateArmScale(currentDistance_ * duelDistance_),
                                           armScaleVelocity_, smoothSpeed, Time::Delta()));
}

}  // namespace game
