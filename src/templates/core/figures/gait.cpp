#include "templates/core/figures/gait.h"

#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace game {

void Gait::OnStarted() {
    animator_ = GetComponent<Animator>();
    last_ = Object().Position();
}

void Gait::OnFrame() {
    const Vec3 way = Object().Position() - last_;
    last_ = Object().Position();
    if (!animator_ || Time::Delta() <= 0) return;
    const float pace = glm::length(Vec2(way.x, way.z)) / Time::Delta();
    // Physics moves in larger steps than the game; a teleport is no step at all.
    constexpr float kFollow = 12;  // per second
    if (pace < 30) pace_ += (pace - pace_) * std::min(1.0f, kFollow * Time::Delta());
    animator_->SetFloat("Pace", pace_);
    animator_->SetFloat("Stride",
                        pace_ < kWalk ? std::max(0.6f, pace_ / kWalk) : std::clamp(pace_ / kRun, 1.0f, 1.7f));
}

}  // namespace game
