#include "engine/animation/ragdoll.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/collision_detector.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/freeze_mods.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/targeting/enemy_hold.h"

namespace game {
namespace {
constexpr float kEffectTime = 2;         // seconds
constexpr float kSafeTime = 0.17f;       // seconds of falling in which the frozen body can't break
constexpr float kStiffeningTime = 0.5f;  // seconds in which the body's joints stiffen
constexpr float kStiffness = 15;         // angular drag that each joint gains in that time
constexpr float kBurstHeight = 0.7f;     // metres over the hips

}  // namespace

void FreezeOnHitSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile, IHittable* target) {
    EnemyFSM* enemy = LivingEnemy(target);
    if (!enemy) return;
    if (auto* blood = enemy->GetComponent<EffectsOnDamage>()) blood->SetEnabled(false);
    if (hitEffect) PlayerProjectile::InstantiateWorldFx(*hitEffect, AttackPosition(projectile), kEffectTime);
    AudioManager::PlayAtPosition(AudioPlace::Enemy_Freeze, HeroPlace());
    if (!IsBigBoss(*enemy) && !IsZombie(*enemy)) enemy->GetDamageable().DisableImmunity();

    const EnemyHold hold(*enemy);
    const Vec3 push = BlowDirection(projectile, *enemy) * hitImpulse;
    HitByHero(*enemy, HitType::Projectile, 1, push);
    if (enemy->Died() && enemy->GetSkinHost()) Freeze(*enemy, push);
}

void FreezeOnHitSO::Freeze(EnemyFSM& enemy, Vec3 velocity) {
    const EnemySkinHost& skin = *enemy.GetSkinHost();
    FreezeEffect worn = ice;
    worn.SetFrozenMaterials(skin);
    worn.PlayIceSmokeVfx(skin);
    EnemyRagdoll* ragdoll = enemy.TryGetRagdoll();
    if (!ragdoll) return;
    ragdoll->EnableRagdoll(velocity);
    ragdoll->StartRoutine(BoneFreezingRoutine(*ragdoll, skin));
    ragdoll->StartRoutine(DetectingCollisionsRoutine(*ragdoll, skin));
}

Routine FreezeOnHitSO::BoneFreezingRoutine(EnemyRagdoll&, const EnemySkinHost& skinHost) {
    auto& chest = *skinHost.HitBone().GetComponent<Rigidbody>();
    chest.SetVelocity(chest.Velocity() + kUp * yImpulse + skinHost.RootBone().Velocity() * 0.5f);
    for (float passed = 0; passed < kStiffeningTime; passed += Time::Delta()) {
        const float more = kStiffness * Time::Delta() / kStiffeningTime;
        for (const Ref<Rigidbody>& bone : skinHost.Ragdoll().Bodies())
            bone->SetAngularDrag(bone->AngularDrag() + more);
        co_await NextTick();
    }
    chest.SetVelocity(chest.Velocity() - kUp * yImpulse);
}

Routine FreezeOnHitSO::DetectingCollisionsRoutine(EnemyRagdoll& ragdoll, const EnemySkinHost& skinHost) {
    co_await Seconds(kSafeTime);
    const auto detectors = std::make_shared<std::vector<Ref<CollisionDetector>>>();
    for (const Ref<Collider>& bone : skinHost.Ragdoll().Colliders())
        detectors->emplace_back(&bone->Object().AddComponent<CollisionDetector>());
    for (const Ref<CollisionDetector>& detector : *detectors)
        detector->EventOnCollisionEnter.Add(&ragdoll, [=, this, &ragdoll, &skinHost](const Collision&) {
            for (const Ref<CollisionDetector>& each : *detectors) each->SetEnabled(false);
            Shatter(ragdoll, skinHost);
        });
}

void FreezeOnHitSO::Shatter(EnemyRagdoll& ragdoll, const EnemySkinHost& skinHost) const {
    FreezeEffect(ice).PlayDeathVfx(skinHost, kBurstHeight);
    AudioManager::PlayAtPosition(AudioPlace::Enemy_Crack, HeroPlace());
    ragdoll.SetBodyUndetectable();
}

}  // namespace game
