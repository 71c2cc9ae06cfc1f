#include "game/level_content/devices/patrol_logic.h"

#include <limits>

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/gameplay.h"

namespace game {
namespace {
constexpr float kActivateTime = 0.3f;  // seconds to speed up or slow down
}

void PatrolLogic::OnCreated() {
    pos0_ = Object().Position();
    pos1_ = movePoint ? movePoint->Position() : pos0_;
}

void PatrolLogic::SetPowered(bool powered) {
    active_ = powered;
    activatedPercentage_ = 0;
}

void PatrolLogic::OnFrame() {
    if (!Gameplay::going) return;
    activatedPercentage_ =
        activatedPercentage_ < 1 ? activatedPercentage_ + Time::Delta() / kActivateTime : 1;
    const float part = Clamp01(activatedPercentage_);
    const float delta = Time::Delta() * (active_ ? part : 1 - part);
    if (waiting_) {
        waitTimer_ -= delta;
        waiting_ = waitTimer_ >= 0;
    } else if (wave) {
        WaveUpdate(delta);
    } else {
        PatrolUpdate(delta);
    }
}

void PatrolLogic::WaveUpdate(float delta) {
    if (amplitude < std::numeric_limits<float>::min()) return;
    waveTimer_ += delta;
    const float half = amplitude / 2;
    Object().SetPosition(pos0_ + Object().Forward() * half * std::sin(kPi * speed / half * waveTimer_));
}

void PatrolLogic::PatrolUpdate(float delta) {
    const Vec3 way = (forward_ ? pos1_ : pos0_) - Object().Position();
    const float step = speed * delta;
    if (glm::length(way) < step || way == kZero) {
        waiting_ = true;
        waitTimer_ = pauseTime;
        forward_ = !forward_;
    } else {
        Object().SetPosition(Object().Position() + Normalized(way) * step);
    }
}

}  // namespace game
