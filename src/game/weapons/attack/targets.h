#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/game.h"
#include "game/base/unit_role.h"

namespace engine {
class Component;
class SceneObject;
}  // namespace engine

namespace game {

// How a hit was delivered.
enum class HitType : int32_t {
    Indirect = 0,
    UnreflectableDirect = 1,
    Instant = 2,  // a ray, or anything else without a flying body
    Melee = 3,
    Projectile = 4,
};

class IHittable;

// Source, the unit hit, the damage, and the push in units a second.
using DamageEvent = Event<Component*, IHittable&, float, Vec3>;

// Anything that can take a hit.
class IHittable {
public:
    virtual DamageEvent& EventDeath() = 0;
    virtual SceneObject& HitBone() const = 0;  // what weapons aim at
    virtual void GetHit(HitType hitType, Component* source, float damage, Vec3 impulse) = 0;
    // For who also wants to know where the blow came from.
    virtual void GetHit(HitType hitType, Component* source, float damage, Vec3 impulse, Vec3 hitDirection) {
        GetHit(hitType, source, damage, impulse);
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
    virtual Vec3 Velocity() const = 0;  // units a second
    virtual UnitRole Role() const = 0;
    virtual float VisionReduction() const = 0;  // factor on the distance at which it is found
    virtual bool IsTargetable() const = 0;
    virtual float GetTargetingDelay() const = 0;  // seconds that an attacker waits before he fires
};

}  // namespace game
