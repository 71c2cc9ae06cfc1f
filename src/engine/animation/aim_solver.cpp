#include "engine/animation/aim_solver.h"

#include "engine/animation/animation_system.h"
#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// Metres in front of the chest. A nearer target is aimed at as if it were this far away: a weapon that
// reaches past its target would turn back to it and bend the character double.
constexpr float kNearest = 1.5f;
// Degrees between the weapon and the character's front: up to the first it counts as held up, from the second
// on as hanging. A hanging weapon is not aimed, since the character would have to lean back to lift it.
constexpr float kIsHeld = 30, kHangs = 60;

// The shortest turn that takes one direction to the other.
Quat TurnBetween(Vec3 from, Vec3 to) {
    const Vec3 axis = glm::cross(from, to);
    if (glm::dot(axis, axis) > 1e-10f) return AngleAxis(Angle(from, to), axis);
    return glm::dot(from, to) > 0 ? kNoRotation : Yaw(180);
}

}  // namespace

SceneObject& AimSolver::Target() {
    if (!target_) target_ = &Object().AddChild("Aim Target");
    return *target_;
}

void AimSolver::OnEnabled() { World::Current().System<AnimationSystem>().aimSolvers_.Add(*this); }

void AimSolver::OnDisabled() {
    // If only this component was switched off, it still runs until the body has left the aim.
    if (Object().ActiveInHierarchy()) return;
    fade_ = 0;
    World::Current().System<AnimationSystem>().aimSolvers_.Remove(*this);
}

void AimSolver::OnDestroyed() { World::Current().System<AnimationSystem>().aimSolvers_.Remove(*this); }

void AimSolver::Solve(float delta) {
    const bool begins = fade_ == 0;
    fade_ = MoveTowards(fade_, Enabled() ? 1.0f : 0.0f, fadeSeconds > 0 ? delta / fadeSeconds : 1);
    if (fade_ == 0) {
        if (!Enabled()) World::Current().System<AnimationSystem>().aimSolvers_.Remove(*this);
        return;
    }
    if (!skeleton_ && Object().Parent())
        skeleton_ = Object().Parent()->GetComponentInChildren<Skeleton>(true);
    Skeleton* skeleton = skeleton_.Get();
    if (!skeleton || !skeleton->AnimatedNow() || links.empty() || !target_) return;
    SceneObject& pointer = aimed ? *aimed : (*skeleton)[links.back().bone];

    const float held = aimed ? InverseLerp(kHangs, kIsHeld, Angle(pointer.Forward(), Object().Forward())) : 1;
    Follow(begins ? 1e9f : delta);
    const float distance = std::max(kNearest, glm::distance(Object().Position(), target_->Position()));
    const Vec3 goal =
        Object().Position() + Object().Rotation() * FromEuler({-pitch_, yaw_, 0}) * kForward * distance;

    std::vector<Quat>& animated = before_;
    animated.clear();
    for (const Link& link : links) animated.push_back((*skeleton)[link.bone].LocalRotation());
    // Turning the body moves the pointer aside, so the first try misses a near target.
    for (int attempt = 0; attempt < 2; ++attempt) TurnLinks(*skeleton, pointer, goal);
    const float part = fade_ * Clamp01(weight) * held;
    if (part < 1)
        for (size_t i = 0; i < links.size(); ++i) {
            SceneObject& bone = (*skeleton)[links[i].bone];
            bone.SetLocalRotation(glm::slerp(animated[i], bone.LocalRotation(), part));
        }
    EventSolved();
}

// Moves the aim towards the target, past the character's front and never through its back.
void AimSolver::Follow(float delta) {
    const Vec3 way = glm::inverse(Object().Rotation()) * (target_->Position() - Object().Position());
    if (glm::length(way) < kShortestDirection) return;
    float yaw = Degrees(std::atan2(way.x, way.z));
    if (std::abs(yaw) > maxYaw) {
        // A target behind the back is about as near from either side. Staying on the present side saves a
        // swing to and fro.
        const bool right = std::abs(yaw) > 180 - (180 - maxYaw) / 2 && yaw_ != 0 ? yaw_ > 0 : yaw > 0;
        yaw = right ? maxYaw : -maxYaw;
    }
    const float pitch = Degrees(std::atan2(way.y, std::max(kNearest, glm::length(Vec2(way.x, way.z)))));
    yaw_ = MoveTowards(yaw_, yaw, turnSpeed * delta);
    pitch_ = MoveTowards(pitch_, std::clamp(pitch, -maxPitch, maxPitch), turnSpeed * delta);
}

void AimSolver::TurnLinks(Skeleton& skeleton, SceneObject& pointer, Vec3 goal) {
    for (const Link& link : links) {
        SceneObject& bone = skeleton[link.bone];
        const Vec3 way = Normalized(goal - pointer.Position());
        if (way == kZero) return;
        const Quat turn = glm::slerp(kNoRotation, TurnBetween(pointer.Forward(), way), link.share);
        bone.SetRotation(turn * bone.Rotation());
    }
}

}  // namespace engine
