#pragma once
#include <memory>

#include "engine/routines/routine.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/weapons/modifications/weapon_modification_so.h"

namespace game {

class EnemyBuffHost;
class EnemyFSM;
class EnemyRagdoll;

// Hits with frost, which a guard's shield does not stop. An enemy whom it kills stiffens as he falls, and
// bursts where he lands.
class FreezeOnHitSO final : public WeaponModificationSO {
public:
    FreezeEffect ice;
    const Template* hitEffect = nullptr;
    float yImpulse = 2;    // metres a second at which the chest is lifted for a while
    float hitImpulse = 6;  // of the push, metres a second

    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    void Freeze(EnemyFSM& enemy, Vec3 velocity);
    Routine BoneFreezingRoutine(EnemyRagdoll& ragdoll, const EnemySkinHost& skinHost);
    Routine DetectingCollisionsRoutine(EnemyRagdoll& ragdoll, const EnemySkinHost& skinHost);
    void Shatter(EnemyRagdoll& ragdoll, const EnemySkinHost& skinHost) const;
};

// Freezes the enemies around the hit for a while, a boss only when he has one point of health left. An enemy
// who is killed in the ice breaks.
class IceBombModeSO final : public WeaponModificationSO {
public:
    EnemyFreezeBuff enemyFreezeBuff;
    const Template* explosionVfx = nullptr;
    const Template* radiusVfx = nullptr;  // on the ground
    float explosionRadius = 2.5f;         // metres

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    void OperateFrozen(EnemyFSM& enemy) const;
    void OperateBoss(EnemyFSM& enemy, EnemyBuffHost& buffHost) const;
    void OperateMultipleHealth(EnemyFSM& enemy, const PlayerProjectile* projectile) const;
    void FreezeEnemies(Vec3 position, const EnemyFSM* excludedEnemy = nullptr) const;
    void PlayExplosionFx(Vec3 position) const;
    void AddFreezeBuff(EnemyBuffHost& buffHost) const;
};

}  // namespace game
