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

// Who throws a projectile, from where and to where.
struct ProjectileInfo {
    Vec3 TargetPosition{0};
    Vec3 LaunchPoint{0};
    Ref<SceneObject> Owner;
};

// A projectile that flies in an arc to a point and lands there.
class GrenadeProjectile : public Projectile {
public:
    Event<> EventLanded;
    float pathHeightMod = 1;  // how high the projectile rises, as a fraction of the distance
    bool Landed = false;

    // `flightSpeed`: metres a second along the straight line to the target.
    virtual void LaunchWithDamage(SceneObject* owner, const ProjectileInfo& info, float damage,
                                  float flightSpeed, UnitRole targetRoleMask) = 0;

protected:
    void LaunchGrenade(SceneObject* owner, const ProjectileInfo& info, float flightSpeed,
                       UnitRole targetRoleMask);
    void FlightUpdate(float deltaTime) override;

private:
    std::optional<BallisticPath> path_;  // empty after the landing
    float flightSpeed_ = 0;
};

// A grenade. After the landing a disc and a timer show where and when it will explode. If it touches the hero
// in the air, it explodes at once.
class GrenadeBase : public GrenadeProjectile {
public:
    Event<> EventExploded;
    const Template* explosionVfx = nullptr;           // may be null
    LayerMask explosionMask = masks::kUnlessIgnored;  // the layers that the explosion hits
    float explosionRadius = 3;                        // metres
    float timeToExplode = 1;                          // seconds after landing
    std::shared_ptr<Material> circleMaterial;         // of the disc that shows the radius
    float uiTimerOffset = 1.5f;                       // height of the timer above the grenade
    float fxUpOffset = 0;  // height of the explosion's effect above a landed grenade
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
