#pragma once
#include "game/core/look/colorify_material_data.h"
#include "game/weapons/modifications/enemy_fatness.h"
#include "game/weapons/modifications/explosion_mods.h"

namespace game {

// A weak enemy swells and bursts, and the burst hurts those around him. Others are only hurt.
class FatifyModSO final : public ExplosionOnHitModSO {
public:
    FatnessMaterialParameters parameters;
    float fatHitDamage = 1;  // of the burst, to him who bursts
    bool isUpgrade = false;  // takes the place of what the weapon does by itself

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;
};

// The same with poison: he runs about and changes colour first. Upgraded, each burst lets the weak ones
// around swell in their turn.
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
