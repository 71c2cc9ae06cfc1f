#pragma once
#include "engine/routines/routine.h"
#include "game/weapons/modifications/weapon_modification_so.h"
#include "game/weapons/player_projectiles/hero_explosion.h"

namespace game {

class EnemyFSM;

// Every hit makes an explosion. It leaves out the target, which the hit itself has hurt.
class ExplosionOnHitModSO : public WeaponModificationSO {
public:
    HeroExplosion explosion;
    bool enableAlert = false;        // guards come to look at the explosion
    float explosionHeardRadius = 8;  // metres

    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

protected:
    void Explode(Vec3 position, const IHittable* ignoreTarget = nullptr) const;

private:
    void EnableAlert(Vec3 position) const;
};

// The projectile stays in the enemy and explodes there later, which throws his body away.
class ExplosiveAndRecoilOnHitModSO final : public ExplosionOnHitModSO {
public:
    float detonationTime = 2;              // seconds from the hit to the explosion
    float explosionBodyImpulse = 120;      // newton seconds, along the ground
    float explosionHeightCoefficient = 1;  // factor on explosionBodyImpulse for the upward push

    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    Routine PushRoutine(EnemyFSM& enemy, Vec3 contactPoint, Ref<SceneObject> projectile);
};

// Makes a running bomb of the enemy whom it hits: he runs to other enemies before he explodes.
class PanicAndExplosionOnHitModSO final : public ExplosionOnHitModSO {
public:
    float detonationTime = 2;  // seconds from the hit to the explosion

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    Routine DetonateRoutine(EnemyFSM& enemy, Ref<SceneObject> projectile);
};

}  // namespace game
