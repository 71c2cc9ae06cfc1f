#include "game/base/math_ext.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/body_ping.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/freeze_mods.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {
namespace {
constexpr float kHitImpulse = 20;
constexpr float kOnGround = 0.1f;                            // metres, height of effects on the ground
constexpr float kBombEffectTime = 2, kRadiusEffectTime = 5;  // seconds

template <typename Effect>
void SwitchOff(const EnemyFSM& enemy) {
    if (auto* effect = enemy.GetComponent<Effect>()) effect->SetEnabled(false);
}
}  // namespace

void IceBombModeSO::OnUpgradeApply(WeaponGameplayController& weapon) { weapon.DisableIntrinsicMods(); }

void IceBombModeSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile, IHittable* target) {
    EnemyFSM* enemy = LivingEnemy(target);
    auto* buffHost = enemy ? enemy->GetComponent<EnemyBuffHost>() : nullptr;
    if (!buffHost) return;
    if (buffHost->ContainsBuff(enemyFreezeBuff.id)) return OperateFrozen(*enemy);

    SwitchOff<EffectsOnDamage>(*enemy);
    SwitchOff<EffectsOnDeath>(*enemy);
    SwitchOff<DisableSilhouetteOnDeath>(*enemy);
    if (IsGolden(*enemy)) {
        HitByHero(*enemy, HitType::Projectile, 1, kZero);
    } else if (IsBigBoss(*enemy)) {
        OperateBoss(*enemy, *buffHost);
    } else if (HasManyLives(*enemy) || IsZombie(*enemy)) {
        OperateMultipleHealth(*enemy, projectile);
    } else {
        FreezeEnemies(enemy->Position());
    }
}

void IceBombModeSO::OperateFrozen(EnemyFSM& enemy) const {
    const Vec3 position = enemy.Position();
    HitByHero(enemy, HitType::Indirect, 1, kZero);
    FreezeEnemies(position, &enemy);
}

void IceBombModeSO::OperateBoss(EnemyFSM& enemy, EnemyBuffHost& buffHost) const {
    if (enemy.GetDamageable().Health() <= 1) return AddFreezeBuff(buffHost);
    FreezeEnemies(enemy.Position(), &enemy);
    HitByHero(enemy, HitType::Projectile, 1, kZero);
}

void IceBombModeSO::OperateMultipleHealth(EnemyFSM& enemy, const PlayerProjectile* projectile) const {
    FreezeEnemies(enemy.Position());
    if (enemy.GetDamageable().Health() > 1)
        HitByHero(enemy, HitType::Projectile, 1, BlowDirection(projectile, enemy) * kHitImpulse);
    if (EnemyRagdoll* ragdoll = enemy.TryGetRagdoll(); ragdoll && enemy.Died())
        ragdoll->SetBodyUndetectable();
}

void IceBombModeSO::FreezeEnemies(Vec3 position, const EnemyFSM* excludedEnemy) const {
    PlayExplosionFx(position);
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(position, explosionRadius, false, true)) {
        if (enemy == excludedEnemy || enemy->Died() || IsBigBoss(*enemy)) continue;
        auto* buffHost = enemy->GetComponent<EnemyBuffHost>();
        if (!buffHost || buffHost->ContainsBuff(enemyFreezeBuff.id)) continue;
        SwitchOff<EffectsOnDamage>(*enemy);
        AddFreezeBuff(*buffHost);
    }
}

void IceBombModeSO::PlayExplosionFx(Vec3 position) const {
    if (radiusVfx)
        PlayerProjectile::InstantiateWorldFx(*radiusVfx, SetY(position, kOnGround), kRadiusEffectTime);
    if (explosionVfx) PlayerProjectile::InstantiateWorldFx(*explosionVfx, position, kBombEffectTime);
}

void IceBombModeSO::AddFreezeBuff(EnemyBuffHost& buffHost) const {
    buffHost.ClearBuff();
    buffHost.AddBuff(enemyFreezeBuff);
    AudioManager::PlayAtPosition(AudioPlace::Enemy_Freeze, HeroPlace());
}

}  // namespace game
