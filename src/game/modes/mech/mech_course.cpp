#include "game/modes/mech/mech_course.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/level_content/props/props_script.h"
#include "game/modes/mech/mech_hijack_config.h"

namespace game {

// --- the start

bool MechShootingStart::IsStartPropBroken() const { return startProp->Broken(); }
BrokenParts MechShootingStart::StartPropBrokenParts() const { return startProp->BrokenPieces(); }

void MechShootingStart::SetStartPropBreakable(bool isBreakable) {
    startProp->CanBeBroken = isBreakable;
    startPropRb->SetKinematic(!isBreakable);
}

void MechShootingStart::BreakStartProp(Vec3 position) { startProp->Break(position, startAnchor->Forward()); }

bool MechShootingStart::RaycastStartProp(Vec3 origin, Vec3 direction, float maxDistance,
                                         Vec3& hitPoint) const {
    RayHit hit;
    const bool found = startPropCollider->Raycast(origin, direction, hit, maxDistance);
    hitPoint = found ? hit.point : kZero;
    return found;
}

float MechShootingStart::Aside(Vec3 position) const { return startAnchor->ToLocal(position).x; }
Vec3 MechShootingStart::WithAside(Vec3 position, float aside) const {
    return startAnchor->ToWorld(SetX(startAnchor->ToLocal(position), aside));
}

// Pieces from near the middle fly straighter and faster, and spin more.
void MechShootingStart::ThrowStartPropParts(const BrokenParts& parts) const {
    constexpr float kLift = 30, kLiftAside = 5, kSpread = 45;  // degrees
    constexpr float kSpeed = 15, kSlowerAside = 3;             // metres a second
    constexpr float kTurns = 2;                                // a second
    float widest = 0;
    for (const Ref<Rigidbody>& part : parts)
        if (part) widest = std::max(widest, std::abs(Aside(part->Object().Position())));
    for (const Ref<Rigidbody>& part : parts) {
        if (!part) continue;
        const float aside = widest > 0 ? Aside(part->Object().Position()) / widest : 0;
        const float d = std::min(std::abs(aside), 1.0f);
        const float lift = Radians(kLift + kLiftAside * d);
        const Vec3 way = startAnchor->Rotation() * Yaw(aside * kSpread) *
                         (kForward * std::cos(lift) + kUp * std::sin(lift));
        part->SetVelocity(part->Velocity() + way * (kSpeed - kSlowerAside * d));
        part->SetAngularVelocity(part->AngularVelocity() + part->Object().Right() * ((kTurns - d) * 360));
    }
}

// --- the finish

bool MechShootingFinish::IsFinishPassed(Vec3 position) const {
    return glm::dot(position - finishAnchor->Position(), finishAnchor->Forward()) > 0;
}

Routine MechShootingExit::RunRoutine() {
    co_await WalkTo(finish_.exitEntrance->Position());
    co_await WalkTo(finish_.exitAnchor->Position());
}

Tween MechShootingExit::WalkTo(Vec3 place) {
    constexpr float kTurnTime = 0.3f, kBeforeArrival = 0.2f;  // seconds
    SceneObject& hero = player_.Object();
    const Vec3 way = place - hero.Position();
    const float seconds = glm::length(way) / config_.MoveSpeed;
    Sequence walk(&hero);
    walk.Append(tween::RotateYaw(hero, ToEuler(LookRotation(way)).y,
                                 std::clamp(seconds - kBeforeArrival, 0.0f, kTurnTime)));
    walk.Insert(0, tween::Move(hero, place, seconds).SetEase(Ease::Linear));
    return walk;
}

}  // namespace game
