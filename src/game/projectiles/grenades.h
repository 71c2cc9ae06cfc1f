#pragma once
#include <memory>
#include <optional>

#include "engine/core/event.h"
#include "engine/physics/layers.h"
#include "game/base/timer_service.h"
#include "game/projectiles/ballistic_path.h"
#include "game/projectiles/projectile.h"

namespace engine {
class Material;
}

namespace game {

// A throw.
struct ProjectileInfo {
    Vec3 TargetPosition{0};
    Vec3 LaunchPoint{0};
    Ref<SceneObject> Owner;
};

// Flies in an arc to a point and lands there.
class GrenadeProjectile : public Projectile {
public:
    Event<> EventLanded;
    float pathHeightMod = 1;  // how high it rises, as a part of the distance
    bool Landed = false;

    // `flightSpeed` counts along the ground.
    virtual void LaunchWithDamage(SceneObject* owner, const ProjectileInfo& info, float damage,
                                  float flightSpeed, UnitRole targetRoleMask) = 0;

protected:
    void LaunchGrenade(SceneObject* owner, const ProjectileInfo& info, float flightSpeed,
                       UnitRole targetRoleMask);
    void FlightUpdate(float deltaTime) override;

private:
    std::optional<BallisticPath> path_;  // until it landed
    float flightSpeed_ = 0;
};

// Once landed it shows whom it will hurt, and when. One that meets the hero in the air explodes on him.
class GrenadeBase : public GrenadeProjectile {
public:
    Event<> EventExploded;
    const Template* explosionVfx = nullptr;           // may be none
    LayerMask explosionMask = masks::kUnlessIgnored;  // what it looks for around it
    float explosionRadius = 3;                        // units
    float timeToExplode = 1;                          // seconds after landing
    std::shared_ptr<Material> circleMaterial;         // of the disc that shows the radius
    float uiTimerOffset = 1.5f;                       // units that the clock hangs above it
    float fxUpOffset = 0;                             // units that the explosion stands above a landed one
    Color timerColor = kWhite;

    float GetExplosionRadius() const { return explosionRadius; }
    void LaunchWithDamage(SceneObject* owner, const ProjectileInfo& info, float damage, float flightSpeed,
                          UnitRole targetRoleMask) override;

    void OnStarted() override;

protected:
    void GeneralUpdate(float) override {}
    void OnTriggerCollision(Collider& other) override;

private:
    void Land();
    void Explode();

    Ref<SceneObject> circle_;
    TimerHandle explodeTimer_;
    float damage_ = 0;
};

class GrenadeBoss final : public GrenadeBase {
public:
    Vec3 flyRotation{0};  // degrees a second about each of its own axes

protected:
    void FlightUpdate(float deltaTime) override;
};

class MortarBomb final : public GrenadeBase {
public:
    void LaunchWithDamage(SceneObject* owner, const ProjectileInfo& info, float damage, float flightSpeed,
                          UnitRole targetRoleMask) override;

protected:
    void FlightUpdate(float deltaTime) override;
};

}  // namespace game
