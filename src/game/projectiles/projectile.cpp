#include "game/projectiles/projectile.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace game {

void Projectile::Launch(SceneObject* owner) {
    Owner = owner;
    SetEnabled(true);
    Launched = true;
}

void Projectile::OnFrame() {
    if (!Launched) return;
    const float delta = Time::Delta();
    GeneralUpdate(delta);
    // GeneralUpdate may have ended the projectile.
    if (Enabled() && !Expired()) FlightUpdate(delta);
}

void Projectile::OnTriggerEnter(Collider& other) {
    if (!Launched || !Enabled()) return;
    OnTriggerCollision(other);
    reflected_ = false;
}

bool Projectile::IsHittableRole(UnitRole role) const {
    return TargetMasks::IsInMask(role == UnitRole::None ? TargetMasks::Allies : role, TargetRoleMask);
}

// --- straight on

void ConstantDirectionProjectile::Launch(SceneObject* owner, Vec3 direction, float flightSpeed) {
    FlightSpeed = flightSpeed;
    SetConstantFlightDirection(Normalized(direction));
    Launch(owner);
}

void ConstantDirectionProjectile::SetConstantFlightDirection(Vec3 newDirection) {
    constantFlightDirection_ = newDirection;
}

void ConstantDirectionProjectile::FlightUpdate(float deltaTime) {
    const Vec3 direction = GetFlightDirection();
    if (direction == kZero) return;
    Object().SetRotation(LookRotation(direction));
    Object().SetPosition(Object().Position() + direction * FlightSpeed * deltaTime);
}

// --- towards something

void DirectionOrTargetProjectile::Launch(SceneObject* owner, Vec3 direction, float flightSpeed) {
    ConstantDirectionProjectile::Launch(owner, direction, flightSpeed);
    target_ = nullptr;
}

void DirectionOrTargetProjectile::Launch(SceneObject* owner, SceneObject* target, Vec3 shift,
                                         float flightSpeed) {
    ConstantDirectionProjectile::Launch(owner, kForward, flightSpeed);
    target_ = target;
    targetPositionShift_ = shift;
}

void DirectionOrTargetProjectile::SetConstantFlightDirection(Vec3 newDirection) {
    target_ = nullptr;
    ConstantDirectionProjectile::SetConstantFlightDirection(newDirection);
}

void DirectionOrTargetProjectile::SetTarget(SceneObject* target, Vec3 shift) {
    target_ = target;
    targetPositionShift_ = shift;
}

Vec3 DirectionOrTargetProjectile::GetFlightDirection() const {
    if (!target_) return ConstantDirectionProjectile::GetFlightDirection();
    return Normalized(GetTargetPosition() - Object().Position());
}

Vec3 DirectionOrTargetProjectile::GetTargetPosition() const {
    if (const SceneObject* target = target_.Get()) return target->Position() + targetPositionShift_;
    return Object().Position() + GetFlightDirection() * FlightSpeed;
}

}  // namespace game
