#include "game/character/player_controls.h"

#include <utility>

#include "engine/core/time.h"
#include "game/base/math_ext.h"
#include "game/base/touch_input.h"
#include "game/character/camera_controller.h"
#include "game/character/joystick.h"

namespace game {
namespace {
constexpr float kSlowest = 0.1f;  // factor of a finger that came back to where it began

// A wide window shows the level no larger than an upright one of its height.
float UprightWidth() {
    const Vec2 screen = Input::ScreenSize();
    return std::max(std::min(screen.x, screen.y * 9 / 16), 1.0f);
}

const Touch* FindFinger() {
    const auto& touches = InputHelper::GetTouches();
    for (const Touch& touch : touches)
        if (Joystick::instance && Joystick::instance->HeldFrom(touch.finger)) return &touch;
    return touches.empty() ? nullptr : &touches.front();
}
}  // namespace

// Off until play allows it, and known to who switches it on.
void PlayerControls2::OnCreated() {
    instance = this;
    SetEnabled(false);
}

// The hero doesn't set out by himself when play allows it again.
void PlayerControls2::OnDisabled() {
    holding_ = cameOut_ = false;
    target_ = Vec2(0);
    stick.SetValue(Vec2(0));
    slowF.SetValue(0);
}

Vec2 PlayerControls2::GetTouch() {
    const Touch* touch = FindFinger();
    return touch ? touch->position / UprightWidth() : Vec2(0);
}

void PlayerControls2::ClickUpdate() {
    const Touch* touch = FindFinger();
    if (!touch || std::exchange(finger_, touch->finger) != touch->finger) holding_ = cameOut_ = false;
    if (!touch) return;
    if (touch->phase == TouchPhase::Began) {
        start_ = GetTouch();
        holding_ = true;
    } else if (!holding_ && Joystick::instance) {
        // It came down before he was allowed to steer.
        if (const std::optional<Vec2> from = Joystick::instance->HeldFrom(touch->finger)) {
            start_ = *from / UprightWidth();
            holding_ = true;
        }
    }
    if (touch->phase == TouchPhase::Ended) holding_ = false;
}

Vec2 PlayerControls2::GetStick() {
    if (!holding_) {
        slowF.SetValue(0);
        cameOut_ = false;
        return Vec2(0);
    }
    const Vec2 way = GetTouch() - start_;
    const float length = glm::length(way);
    if (length < minRad && !cameOut_) {
        slowF.SetValue(0);
        return Vec2(0);
    }
    slowF.SetValue(std::max(InverseLerp(minRad, maxRad, length), kSlowest));
    cameOut_ = true;
    return Normalized(way);
}

void PlayerControls2::OnFrame() {
    ClickUpdate();
    const Vec2 finger = GetStick();
    const CameraController2* camera = CameraController2::instance.Get();
    if (!camera || camera->Enabled()) {
        const Vec2 turned = RotateVector(finger, camera ? -camera->AngleY : 0);
        target_ = glm::length(turned) > 0.01f ? Normalized(turned + magnetic.Value()) : Vec2(0);
    }
    const Vec2 now = stick.Value();
    stick.SetValue(now + (target_ - now) * Clamp01(lerpPower * Time::Delta()));
}

}  // namespace game
