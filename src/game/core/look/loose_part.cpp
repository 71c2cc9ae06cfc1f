#include "game/core/look/loose_part.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kLift = 6;             // degrees for each metre a second that the character runs
constexpr float kFastest = 8;          // metres a second; a teleported character doesn't lift it further
constexpr float kStiffness = 90;       // of a spring: degrees a second squared for each degree that is left
constexpr float kDamping = 7;          // of its damper: degrees a second squared for each degree a second
constexpr float kLongestStep = 0.02f;  // seconds; a longer one would make it swing wildly
}  // namespace

void LoosePart::OnEnabled() {
    lastPlace_ = Object().Position();
    turn_ = 0;
}

void LoosePart::OnLateFrame() {
    const float delta = std::min(Time::Delta(), kLongestStep);
    if (delta <= 0) return;
    const Vec3 place = Object().Position();
    const Vec3 velocity = (place - std::exchange(lastPlace_, place)) / delta;
    const float ahead = std::clamp(glm::dot(velocity, Object().Parent()->Forward()), 0.0f, kFastest);
    turn_ += ((restAngle + ahead * kLift - angle_) * kStiffness - turn_ * kDamping) * delta;
    angle_ = std::max(angle_ + turn_ * delta, 0.0f);
    Object().SetLocalRotation(FromEuler({angle_, 0, 0}));
}

}  // namespace game
