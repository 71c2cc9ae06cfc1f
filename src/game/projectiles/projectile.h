#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/units/unit_role.h"

namespace game {

// Anything that flies and hits. Its object is a trigger with a body; once launched it moves every tick and
// reacts to what it touches.
class Projectile : public Component {
public:
    UnitRole TargetRoleMask = UnitRole::None;  // whom it may hurt
    Ref<SceneObject> Owner;                    // who launched it
    bool Launched = false;

    void Launch(SceneObject* owner);
    // To be called while a unit that sends the projectile back is hit, so that the projectile survives the
    // contact.
    void SetAsReflected() { reflected_ = true; }

    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

protected:
    virtual void GeneralUpdate(float deltaTime) = 0;  // runs before FlightUpdate: lifetime, hits, walls
    virtual void FlightUpdate(float deltaTime) = 0;
    virtual void OnTriggerCollision(Collider& other) = 0;
    bool Reflected() const { return reflected_; }
    // A unit without a role counts as a friend of the hero: it may be a hostage in a cage, an enemy whom the
    // hero turned, or the hero himself in disguise.
    bool IsHittableRole(UnitRole role) const;

private:
    bool reflected_ = false;
};

// Flies straight on.
class ConstantDirectionProjectile : public Projectile {
public:
    float FlightSpeed = 0;  // metres a second

    using Projectile::Launch;
    virtual void Launch(SceneObject* owner, Vec3 direction, float flightSpeed);
    virtual void SetConstantFlightDirection(Vec3 newDirection);  // its length is a factor on FlightSpeed
    virtual Vec3 GetFlightDirection() const { return constantFlightDirection_; }

protected:
    void FlightUpdate(float deltaTime) override;

private:
    Vec3 constantFlightDirection_{0};
};

// Flies straight on, or towards something, turning as fast as it must.
class DirectionOrTargetProjectile : public ConstantDirectionProjectile {
public:
    using ConstantDirectionProjectile::Launch;
    void Launch(SceneObject* owner, Vec3 direction, float flightSpeed) override;
    void Launch(SceneObject* owner, SceneObject* target, Vec3 shift, float flightSpeed);
    void SetConstantFlightDirection(Vec3 newDirection) override;  // also drops the target
    virtual void SetTarget(SceneObject* target, Vec3 shift);      // the shift is an offset in the world
    Vec3 GetFlightDirection() const override;
    // Without a target: where the projectile will be in a second.
    Vec3 GetTargetPosition() const;

private:
    Ref<SceneObject> target_;
    Vec3 targetPositionShift_{0};
};

}  // namespace game
