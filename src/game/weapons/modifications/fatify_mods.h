#pragma once
#include "game/core/look/colorify_material_data.h"
#include "game/weapons/modifications/enemy_fatness.h"
#include "game/weapons/modifications/explosion_mods.h"

namespace game {

// A weak enemy swells and bursts, and the burst hurts the enemies around him. Stronger enemies are only hurt.
class FatifyModSO final : public ExplosionOnHitModSO {
public:
    FatnessMaterialParameters parameters;
    float fatHitDamage = 1;  // damage of the burst to the enemy who bursts
    bool isUpgrade = false;  // replaces the weapon's own modifications

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;
};

// Like FatifyModSO, but with poison: the enemy panics and changes colour first. With the upgrade, each burst
// lets the weak enemies around swell in their turn.
class PotionFatifyModSO final : public ExplosionOnHitModSO {
public:
    FatnessMaterialParameters parameters;
    ColorifyMaterialData materialData{0.4f, 0.1f, 0.5f, 0};
    float fatHitDamage = 1;
    bool isUpgrade = false;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    static bool ViableForPotion(const EnemyFSM& enemy, Vec3 attackPosition);
    void FatifyAndExplode(EnemyFSM& enemy, float seconds) const;
    void ChainReaction(Vec3 position, const EnemyFSM& excludedEnemy) const;
};

}  // namespace game
