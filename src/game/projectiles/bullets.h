#pragma once
#include <vector>

#include "engine/physics/layers.h"
#include "game/core/sound/audio_places.h"
#include "game/projectiles/projectile.h"

namespace engine {
class ParticleSystem;
class Renderer;
}  // namespace engine

namespace game {

// A bullet that hurts its targets and breaks things around the point where it first touches something.
class BulletProjectileBase : public ConstantDirectionProjectile {
public:
    static constexpr float DefaultLifetime = 10;  // seconds

    float damageRadius = 0.3f;                     // metres
    float hitImpulse = 10;                         // the push, in metres a second
    float destroyTime = 3;                         // seconds that a spent bullet stays, for its effects
    LayerMask damageMask = masks::kUnlessIgnored;  // the layers that are hit around the point of contact

    using ConstantDirectionProjectile::Launch;
    void Launch(SceneObject* owner, Vec3 direction, float damage, float flightSpeed, UnitRole targetsRoleMask,
                float lifetime = DefaultLifetime);
    float GetFlyTime(Vec3 startPos, Vec3 endPos) const;  // seconds
    void HideFor(float seconds);                         // hides the bullet on its way out of the gun

protected:
    void GeneralUpdate(float deltaTime) override;
    void OnTriggerCollision(Collider& other) override;
    // Called when the bullet is spent. It stops, and is destroyed later; the subclasses add how it vanishes.
    virtual void DisableProjectile();

private:
    float damage_ = 0;
    float lifetimeRemaining_ = 0;  // seconds
};

class BulletProjectile : public BulletProjectileBase {
public:
    std::vector<Ref<Renderer>> immediateDisableRenderers;
    std::vector<Ref<Renderer>> scaleDisableRenderers;  // grow for a moment before they vanish
    Ref<ParticleSystem> projectileEffect;              // plays in flight; may be null

protected:
    void DisableProjectile() override;
};

class BulletProjectileWithFx final : public BulletProjectile {
public:
    Ref<ParticleSystem> hitFx;  // a child of the bullet; stays behind when the bullet hits
    AudioPlace audioPlace = AudioPlace::None;

protected:
    void DisableProjectile() override;
};

class LaserProjectile final : public BulletProjectileBase {
public:
    Ref<SceneObject> visual;  // shown in flight
    Ref<ParticleSystem> projectileHitEffect;

protected:
    void DisableProjectile() override;
};

}  // namespace game
