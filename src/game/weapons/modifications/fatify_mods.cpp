#include "game/weapons/modifications/fatify_mods.h"

#include "engine/render/material.h"
#include "game/base/timer_service.h"
#include "game/character/player_target_unit.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/enemy_panic.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/hero_blow.h"

namespace game {
namespace {
constexpr float kWeakHealth = 1;     // an enemy with more health does not swell
constexpr float kSwellTime = 0.6f;   // seconds
constexpr float kPotionTime = 1.3f;  // seconds from the potion's hit to the burst
constexpr float kNextBurst = 0.7f;   // seconds from one enemy's burst to that of an enemy beside him
constexpr float kGroanDelay = 0.1f, kPotionGroanDelay = 0.2f;
constexpr float kTintDelay = 0.2f;

bool IsWeak(const EnemyFSM& enemy) { return enemy.GetDamageable().Health() <= kWeakHealth; }

void HitInsteadOfSwelling(EnemyFSM& enemy) {
    HitByHero(enemy, HitType::Indirect, 1, kUp);
    AudioManager::PlayAtPosition(AudioPlace::Enemy_Hit, enemy.Position());
}
}  // namespace

// --- fat

void FatifyModSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    if (isUpgrade) weapon.DisableIntrinsicMods();
}

void FatifyModSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile, IHittable* target) {
    EnemyFSM* enemy = LivingEnemy(target);
    if (!enemy) return;
    if (!IsWeak(*enemy) || IsBigBoss(*enemy) || IsGolden(*enemy) ||
        !LetsProjectileThrough(*enemy, AttackPosition(projectile)))
        return HitInsteadOfSwelling(*enemy);
    SingletonTimer::AddTimer(kGroanDelay, enemy, [enemy] {
        EnemyPanic::Of(*enemy).SetPanicAnimation();
        AudioManager::PlayAtPosition(AudioPlace::Crispy_Fries_Hit, enemy->Position());
    });
    EnemyFatnessAdder::SwellAndBurst(
        *enemy, parameters, kSwellTime, fatHitDamage,
        [this, burst = Ref<EnemyFSM>(enemy)](Vec3 position) { Explode(position, burst.Get()); });
}

// --- poisoned

void PotionFatifyModSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    if (isUpgrade) weapon.DisableIntrinsicMods();
}

bool PotionFatifyModSO::ViableForPotion(const EnemyFSM& enemy, Vec3 attackPosition) {
    return IsWeak(enemy) && CanBeConverted(enemy) && LetsProjectileThrough(enemy, attackPosition);
}

void PotionFatifyModSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile, IHittable* target) {
    EnemyFSM* enemy = LivingEnemy(target);
    if (!enemy) return;
    AudioManager::PlayAtPosition(AudioPlace::Plague_Poison_Impact, enemy->Position());
    if (!ViableForPotion(*enemy, AttackPosition(projectile))) return HitInsteadOfSwelling(*enemy);
    FatifyAndExplode(*enemy, kPotionTime);
    EnemyPanic::Of(*enemy).SetPanic(isUpgrade);
}

void PotionFatifyModSO::FatifyAndExplode(EnemyFSM& enemy, float seconds) const {
    SingletonTimer::AddTimer(kPotionGroanDelay, &enemy, [&enemy] {
        AudioManager::PlayAtPosition(AudioPlace::Crispy_Fries_Hit, enemy.Position());
    });
    const auto onBurst = [this, burst = Ref(&enemy)](Vec3 position) {
        if (!isUpgrade) {
            Explode(position, burst.Get());
        } else if (burst) {
            ChainReaction(position, *burst);
        }
    };
    Material& body = EnemyFatnessAdder::SwellAndBurst(enemy, parameters, seconds, fatHitDamage, onBurst);
    materialData.LerpMaterial(body, seconds, kTintDelay);
}

void PotionFatifyModSO::ChainReaction(Vec3 position, const EnemyFSM& excludedEnemy) const {
    explosion.PlayExplosionEffectIfSet(position);
    explosion.PlayExplosionSound(position);
    explosion.BreakBreakables(position);
    for (EnemyFSM* enemy :
         EnemyCollection::instance->GetEnemies(position, explosion.explosionRadius, false, true)) {
        if (enemy == &excludedEnemy || enemy->Died()) continue;
        if (ViableForPotion(*enemy, enemy->Position())) {
            FatifyAndExplode(*enemy, kNextBurst);
            EnemyPanic::Of(*enemy).SetPanicAnimation();
        } else {
            HitByHero(*enemy, HitType::Indirect, explosion.damage,
                      Normalized(enemy->Position() - position) * explosion.hitImpulse);
        }
    }
}

}  // namespace game
