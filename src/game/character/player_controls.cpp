#include "game/character/player_controls.h"

#include <algorithm>

#include "engine/core/time.h"
#include "game/base/math_ext.h"
#include "game/character/camera_controller.h"

namespace game {
namespace {
constexpr float kSlowest = 0.1f;  // speed factor when the finger has come back to where it began
}  // namespace

// The level's flow enables this component later, through `instance`, which is therefore set here and not only
// in OnEnabled.
void PlayerControls2::OnCreated() {
    instance = this;
    SetEnabled(false);
}

// Clears the input, so that the hero doesn't run off by himself when this is enabled again.
void PlayerControls2::OnDisabled() {
    target_ = Vec2(0);
    stick.SetValue(Vec2(0));
    slowF.SetValue(0);
}

Vec2 PlayerControls2::GetTouch() {
    const Steering::Finger* finger = Steering::Current().Who();
    return finger ? finger->now : Vec2(0);
}

void PlayerControls2::ClickUpdate() {
    const Steering::Finger* finger = Steering::Current().Who();
    cameOut_ = finger && finger->farthest >= minRad;
    if (finger) start_ = finger->from;
}

Vec2 PlayerControls2::GetStick() {
    if (!cameOut_) {
        slowF.SetValue(0);
        return Vec2(0);
    }
    const Vec2 way = GetTouch() - start_;
    slowF.SetValue(std::max(InverseLerp(minRad, maxRad, glm::length(way)), kSlowest));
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
