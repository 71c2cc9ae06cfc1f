#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/core/units/hit.h"
#include "game/core/units/unit_role.h"

namespace engine {
class SceneObject;
}

namespace game {

class IHittable;

// Passes the source (may be null), what was hit (a Damageable names only enemies, and passes null for all
// else), the damage, and the push in metres a second.
using DamageFunc = Event<Component*, IHittable*, float, Vec3>;

// Anything that can take a hit.
class IHittable {
public:
    virtual DamageFunc& EventDeath() = 0;
    virtual SceneObject& HitBone() const = 0;  // what weapons aim at
    virtual void TakeHit(const Hit& hit) = 0;

    void GetHit(HitType hitType, Component* source, float damage, Vec3 impulse) {
        TakeHit({hitType, source, damage, impulse});
    }
    void GetHit(HitType hitType, Component* source, float damage, Vec3 impulse, Vec3 hitDirection) {
        TakeHit({hitType, source, damage, impulse, hitDirection});
    }

    virtual ~IHittable() = default;
};

// Anything that smoke hides.
class ISmokeUser {
public:
    virtual bool InSmoke() const = 0;
    virtual void SetInSmoke(bool inSmoke) = 0;
    virtual void ShowInSmoke(bool isVisible) = 0;

protected:
    ~ISmokeUser() = default;
};

// A unit that others look for: the hero, hostages, enemies.
class ITarget : public IHittable, public ISmokeUser {
public:
    virtual Vec3 Position() const = 0;
    virtual Vec3 Velocity() const = 0;  // metres a second
    virtual UnitRole Role() const = 0;
    virtual float VisionReduction() const = 0;  // factor on the distance at which the unit is found
    virtual bool IsTargetable() const = 0;
    virtual float GetTargetingDelay() const = 0;  // seconds that an attacker waits before he fires
};

// The answers that most units share. A unit overrides what is different about it.
class Unit : public ITarget {
public:
    DamageFunc& EventDeath() override { return eventDeath_; }
    Vec3 Velocity() const override { return Vec3(0); }
    float VisionReduction() const override { return 1; }
    bool IsTargetable() const override { return !inSmoke_; }
    float GetTargetingDelay() const override { return 0; }
    virtual bool IsAggroed() const { return false; }  // the unit is chasing somebody

    bool InSmoke() const override { return inSmoke_; }
    void SetInSmoke(bool inSmoke) override { inSmoke_ = inSmoke; }
    void ShowInSmoke(bool isVisible) override {}

protected:
    DamageFunc eventDeath_;
    bool inSmoke_ = false;
};

}  // namespace game
