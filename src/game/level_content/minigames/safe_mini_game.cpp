#include "game/level_content/minigames/safe_mini_game.h"

#include <algorithm>
#include <cmath>

#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/store/key_value_store.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/touch_input.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr int kDivisionsToHit = 3;
constexpr float kFeltStep = 4;  // degrees; a step this small can't skip a division

Tween FadeTo(SpriteRenderer& sprite, float alpha, float seconds) {
    return tween::To(
        &sprite, [&sprite] { return sprite.color.a; }, [&sprite](float a) { sprite.color.a = a; }, alpha,
        seconds);
}
}  // namespace

// --- the dial

void UISafeMiniGame::Appear() {
    Open();
    door->SetLocalRotation(kNoRotation);
    shiny->Object().SetActive(true);
    lockerWheel->SetLocalScale(1);
    RotateWheelTo(0);
    StartRoutine(RiseAndTeach(MINIGAME_SAFE_FIRST_LAUNCH, Teach()));
    StartRoutine(Glow());
}

void UISafeMiniGame::Play() {
    if (Input::Touches().empty()) return;
    // A quick finger may turn the dial past a division in one tick, so the turn is tested in small steps.
    const float from = WheelAngle(), way = DeltaAngle(from, GetAngleFromControls(controlsStyle));
    const int steps = std::max(1, static_cast<int>(std::ceil(std::abs(way) / kFeltStep)));
    float angle = from;
    bool isHit = false;
    for (int step = 1; step <= steps && !isHit; ++step) {
        angle = from + way * static_cast<float>(step) / static_cast<float>(steps);
        TurnWheelTo(angle);
        isHit = IsDivisionHitted();
    }
    RotateWheelTo(angle);
    if (!isHit) return;
    PlayUiSound(sectionHitSound);
    EventDivisionHitted();
    AnimateDivisionHit();
    SingletonHaptic::ForceHaptic(HapticType::Selection);
}

float UISafeMiniGame::WheelAngle() const { return ToEuler(lockerWheel->Rotation()).z; }

float UISafeMiniGame::GetAngleFromControls(ControlsStyle style) const {
    Vec2 change(0);  // of all fingers, as others may rest beside the one that turns the dial
    for (const Touch& touch : InputHelper::GetTouches()) change += touch.change;
    switch (style) {
        case ControlsStyle::Horizontal:
            return WheelAngle() + sensitivity * change.x;
        case ControlsStyle::Vertical:
            return WheelAngle() + sensitivity * change.y;
        case ControlsStyle::Joystick:
            return GetAngleFromJoystick();
    }
    throw OutOfRangeError("controlsStyle");
}

float UISafeMiniGame::GetAngleFromJoystick() const {
    const Vec2 offset = GetTouchPosition() - joystickCenter->Position();
    if (glm::length(offset) <= minimalDistance) return WheelAngle();
    return Degrees(std::atan2(offset.x, offset.y)) * sensitivity;
}

Vec3 UISafeMiniGame::GetTouchPosition() const {
    return FingerAt(Input::MousePosition(), Object().Position());
}

void UISafeMiniGame::TurnWheelTo(float angle) {
    const Vec3 angles = ToEuler(lockerWheel->Rotation());
    lockerWheel->SetRotation(FromEuler(SetZ(angles, angle)));
}

void UISafeMiniGame::RotateWheelTo(float angle) {
    TurnWheelTo(angle);
    const int whole = Whole(angle);
    if (whole != lastAngle_ && whole % soundAngleStep == 0) PlayUiSound(AudioPlace::Safe_Roll_Click);
    lastAngle_ = whole;
}

bool UISafeMiniGame::IsDivisionHitted() const {
    const Bounds nose = lockerNose->WorldBounds();
    return Physics::Current().OverlapBox(nose.Center(), nose.Size() / 2.0f).size() > 1;
}

void UISafeMiniGame::ListenToDivision(int divisionIndex) {
    for (const Ref<Collider>& division : allDivisions) division->SetEnabled(false);
    allDivisions[static_cast<size_t>(divisionIndex)]->SetEnabled(true);
    RotateShinyTo(allDivisions[static_cast<size_t>(GetRandomIndexNear(divisionIndex))]->Object());
}

int UISafeMiniGame::GetRandomIndexNear(int index) const {
    return std::clamp(Random::Range(index - 3, index + 3), 0, static_cast<int>(allDivisions.size()) - 1);
}

void UISafeMiniGame::RotateShinyTo(const SceneObject& division) {
    shiny->Object().SetLocalRotation(division.LocalRotation());
}

Routine UISafeMiniGame::Glow() {
    while (IsOpen()) {
        FadeTo(*shiny, 0.2f, 0.3f);
        co_await Seconds(0.3f);
        FadeTo(*shiny, 0.7f, 0.5f);
        co_await Seconds(0.5f);
    }
}

Routine UISafeMiniGame::DivisionHit() {
    tween::Scale(*lockerWheel, 1.2f, 0.1f);
    co_await Seconds(0.1f);
    tween::Scale(*lockerWheel, 1, 0.1f);
}

void UISafeMiniGame::AnimateWin() {
    BeginWin();
    StartRoutine(Win());
}

Routine UISafeMiniGame::Win() {
    PlayUiSound(unlockSound);
    co_await Seconds(0.2f);
    shiny->Object().SetActive(false);
    co_await Seconds(0.1f);
    if (winEffect) winEffect->Play();
    co_await Seconds(0.3f);
    tween::RotateLocal(*door, {0, 90, 0}, 0.5f);
    co_await Seconds(0.65f);
    co_await SinkOut(0.35f);
}

Routine UISafeMiniGame::Teach() {
    KeyValueStore::Shared().Set(MINIGAME_SAFE_FIRST_LAUNCH, 1);
    tutorial->SetActive(true);
    controlsEnabled_ = false;
    co_await Seconds(0.65f);
    co_await Until([] {
        const auto& touches = InputHelper::GetTouches();
        return !touches.empty() && touches.back().phase == TouchPhase::Moved;
    });
    tutorial->SetActive(false);
    controlsEnabled_ = true;
    co_await TeachAgain([] { return false; }, [this](bool shown) { tutorial->SetActive(shown); });
}

// --- the puzzle

void SafeMiniGame::Appear() {
    divisionsHitCount_ = 0;
    ui_ = UISafeMiniGame::instance;
    ui_->Appear();
    ui_->ListenToDivision(winDivisionIndexes.at(0));
    ui_->EventDivisionHitted.AddOnce<&SafeMiniGame::OnDivisionHittedEvent>(this);
    ListenToEndOf(*ui_);
}

void SafeMiniGame::StopHearing() {
    ui_->EventDivisionHitted.Remove<&SafeMiniGame::OnDivisionHittedEvent>(this);
}

void SafeMiniGame::OnDivisionHittedEvent() {
    ++divisionsHitCount_;
    if (divisionsHitCount_ == kDivisionsToHit) ui_->AnimateWin();
    if (divisionsHitCount_ < kDivisionsToHit)
        ui_->ListenToDivision(winDivisionIndexes.at(static_cast<size_t>(divisionsHitCount_)));
}

}  // namespace game
