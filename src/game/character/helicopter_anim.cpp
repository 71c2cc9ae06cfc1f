#include "game/character/helicopter_anim.h"

#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
constexpr float kWayOff = 15;  // metres forward, and as many up
constexpr float kWayOffTime = 4;
}  // namespace

void HelicopterAnim::OnStarted() {
    x0_ = Object().Position().x;
    y0_ = Object().Position().y;
}

void HelicopterAnim::OnFrame() {
    if (rotorTransform)
        rotorTransform->SetLocalRotation(rotorTransform->LocalRotation() * Yaw(rotorSpeed * Time::Delta()));
    if (!idle) return;
    const auto time = static_cast<float>(Time::SinceLevelLoad());
    Object().SetPosition({WaveSin(time, x0_, floatAmplitude * 2, floatFrequency * 1.1f),
                          WaveSin(time, y0_, floatAmplitude, floatFrequency), Object().Position().z});

    const float wind =
        (WaveSin(time, 0.5f, 0.5f, floatFrequency) + WaveSin(time, 0.5f, 0.5f, floatFrequency * 1.5f)) / 2;
    for (size_t i = 0; i < ropeForces.size(); ++i) {
        const float strength = forcePow + forcePowI * static_cast<float>(i * i);
        if (ropeForces[i]) ropeForces[i]->AddForce(Object().Forward() * (-wind * strength));
    }
}

void HelicopterAnim::FlyOff() {
    idle = false;
    const Vec3 goal = Object().Position() + (Object().Forward() + kUp) * kWayOff;
    tween::Move(Object(), goal, kWayOffTime).SetEase(Ease::InQuad);
}

}  // namespace game
