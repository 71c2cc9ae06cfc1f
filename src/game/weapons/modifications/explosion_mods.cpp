#include "game/weapons/modifications/explosion_mods.h"

#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/enemy_panic.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/targeting/enemy_hold.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kBlastHeight = 1;  // metres over the ground, of every explosion
}

// --- at once

void ExplosionOnHitModSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile, IHittable* target) {
    Vec3 place;
    if (!HittableTargeter::TryGetTransformPosition(target, place)) place = AttackPosition(projectile);
    Explode(SetY(place, kBlastHeight), target);
}

void ExplosionOnHitModSO::Explode(Vec3 position, const IHittable* ignoreTarget) const {
    explosion.Explode(position, PlayerTargetUnit::instance.Get(), ignoreTarget);
    if (enableAlert) EnableAlert(position);
}

void ExplosionOnHitModSO::EnableAlert(Vec3 position) const {
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(position, explosionHeardRadius, false, true))
        if (auto* guard = dynamic_cast<JohnnyFSM*>(enemy)) guard->HearGuaranteed(position);
}

// --- later, out of the body

void ExplosiveAndRecoilOnHitModSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile,
                                         IHittable* target) {
    auto* enemy = dynamic_cast<EnemyFSM*>(target);
    if (!enemy || enemy->Expired() || !enemy->GetSkinHost()) return;
    Ref<SceneObject> bomb;
    if (projectile && !projectile->Expired()) {
        bomb = &projectile->Object();
        if (auto* body = projectile->GetComponent<Rigidbody>()) Destroy(*body);
        projectile->SetEnabled(false);
    }
    const Vec3 contact = enemy->GetSkinHost()->RootBone().Object().ToLocal(AttackPosition(projectile));
    enemy->StartRoutine(PushRoutine(*enemy, contact, bomb));
}

Routine ExplosiveAndRecoilOnHitModSO::PushRoutine(EnemyFSM& enemy, Vec3 contactPoint,
                                                  Ref<SceneObject> projectile) {
    const EnemyHold hold(enemy);
    co_await Seconds(detonationTime);
    if (projectile) projectile->SetActive(false);
    Rigidbody& root = enemy.GetSkinHost()->RootBone();
    const Vec3 contact = root.Object().ToWorld(contactPoint);
    const Vec3 away = Normalized(root.Object().Position() - contact);
    root.AddImpulse(Vec3(away.x, explosionHeightCoefficient, away.z) * explosionBodyImpulse);
    Explode(SetY(contact, kBlastHeight));
}

// --- on a running enemy

void PanicAndExplosionOnHitModSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    weapon.DisableIntrinsicMods();
}

void PanicAndExplosionOnHitModSO::OnProjectileLaunch(WeaponGameplayController&,
                                                     PlayerProjectile* projectile) {
    projectile->damage = 0;
    projectile->ApplyModification(ProjectileModifyType::StayInWalls, 1);
}

void PanicAndExplosionOnHitModSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile,
                                        IHittable* target) {
    Ref<SceneObject> bomb;
    if (projectile && !projectile->Expired()) bomb = &projectile->Object();
    EnemyFSM* enemy = LivingEnemy(target);
    if (!enemy || IsShooterBoss(*enemy)) {
        if (!bomb) return;
        Explode(SetY(bomb->Position(), kBlastHeight));
        return Destroy(*bomb);
    }
    enemy->Stun(HitType::Projectile, Normalized(SetY(enemy->Position() - AttackPosition(projectile), 0)));
    EnemyPanic::Of(*enemy).SetPanic(true);
    enemy->StartRoutine(DetonateRoutine(*enemy, bomb));
}

Routine PanicAndExplosionOnHitModSO::DetonateRoutine(EnemyFSM& enemy, Ref<SceneObject> projectile) {
    co_await Seconds(detonationTime);
    enemy.Unstun();  // otherwise the explosion would spare him, as it does stunned enemies
    if (projectile) projectile->SetActive(false);
    Explode(SetY(enemy.Position(), kBlastHeight));
}

}  // namespace game
