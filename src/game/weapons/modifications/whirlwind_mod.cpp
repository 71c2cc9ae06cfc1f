#include "game/weapons/modifications/whirlwind_mod.h"

#include "engine/core/time.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/mesh_utils.h"
#include "game/character/character.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/flat_heights.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/drag.h"
#include "game/weapons/modifications/enemy_panic.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/targeting/enemy_hold.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {
namespace {
constexpr float kFlashAlpha = 0.7f, kFlashTime = 0.5f;
constexpr int kZoneCorners = 60;
constexpr float kLiftTime = 0.25f, kHoverTime = 0.05f;  // seconds
constexpr float kHoverPart = 0.4f;         // fraction of pullHeight at which the enemy is pulled to the hero
constexpr float kCollectionPause = 0.12f;  // seconds between two searches for further enemies
constexpr float kWhirlwindAhead = 0.15f;   // seconds before the strike
constexpr float kWhirlwindTime = 3;
constexpr float kDizzyTime = 1;

Vec3 PlaceOf(const Ref<WeaponGameplayController>& weapon) {
    return weapon ? weapon->Object().Position() : HeroPlace();
}
Vec3 OnGround(Vec3 way) { return Normalized(SetY(way, 0)); }
bool CanPushOnHit(const EnemyFSM& enemy) { return !IsBigBoss(enemy) && !IsMelee(enemy); }
}  // namespace

void GlowbrandForceSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    pulledEnemies_.clear();  // enemies of a level that has ended
    if (auto* visual = weapon.GetComponent<WeaponVisual>()) {
        visual->hasCircle = true;
        visual->ChangeAttackEffect(nullptr);
        visual->ChangeAttackStartedEffect(preHitEffect);
        visual->SetAttackAnimationStyle(newAnimStyle);
    }
    weapon.ApplyStatsModification(WeaponModifyType::WaveDamageIgnore, true);
    weapon.ApplyStatsModification(WeaponModifyType::AttackDelay, 0.0f);
    weapon.ApplyStatsModification(WeaponModifyType::ShootDistance, newAttackDistance);
    weapon.ApplyStatsModification(WeaponModifyType::AttackCooldown, newAttackCD);
    if (!zoneMaterial) return;
    zoneMaterial->SetColor(zoneMaterial->GetColor().WithAlpha(0));
    SceneObject& zone = Character::instance->Object().AddChild("Glowbrand zone");
    zone.SetLocalPosition({0, flat::kLight, 0});
    zone.AddComponent<MeshRenderer>([this](MeshRenderer& renderer) {
        renderer.Set(MeshUtils::GetCircleMesh(pullDistance, kZoneCorners), zoneMaterial);
        renderer.castsShadows = false;
    });
}

void GlowbrandForceSO::FlashZone() const {
    if (!zoneMaterial) return;
    tween::Kill(zoneMaterial.get());
    tween::Value(zoneMaterial.get(), kFlashAlpha, 0, kFlashTime, [zone = zoneMaterial.get()](float alpha) {
        zone->SetColor(zone->GetColor().WithAlpha(alpha));
    });
}

void GlowbrandForceSO::OnHit(WeaponGameplayController& weapon, PlayerProjectile*, IHittable* target) {
    if (!target) return;
    const Vec3 direction = OnGround(target->HitBone().Position() - HeroPlace());
    if (!dynamic_cast<EnemyFSM*>(target))
        return HitByHero(*target, HitType::Indirect, 1, direction * hitImpulse);
    EnemyFSM* enemy = LivingEnemy(target);
    if (!enemy) return;
    if (!IsPulled(*enemy)) PullIn(*enemy, direction);
    FlashZone();
    AudioManager::PlayAtPosition(audioPlaceForce, weapon.Object().Position());
    Character::instance->StartRoutine(CollectionRoutine(&weapon));
    Character::instance->StartRoutine(AttackRoutine(&weapon));
}

// --- the pull

bool GlowbrandForceSO::IsPulled(const EnemyFSM& enemy) const {
    return std::ranges::any_of(pulledEnemies_, [&](const Pulled& pulled) { return pulled.enemy == &enemy; });
}

void GlowbrandForceSO::PullIn(EnemyFSM& enemy, Vec3 direction) {
    pulledEnemies_.push_back({&enemy, enemy.Position().y, std::make_shared<EnemyHold>(enemy)});
    enemy.Stun(HitType::Melee, direction);
    EnemyPanic::Of(enemy).SetPanicAnimation();
    enemy.StartRoutine(PullRoutine(enemy));
}

Routine GlowbrandForceSO::PullRoutine(EnemyFSM& enemy) {
    const float floor = enemy.Position().y;
    co_await tween::Move(enemy.Object(), tween::Axis::Y, floor + pullHeight, kLiftTime);
    co_await Seconds(kHoverTime);
    Pull pull{pullStartSpeed, pullTime};
    while (IsPulled(enemy)) {
        const Vec3 goal = HeroPlace() + OnGround(enemy.Position() - HeroPlace()) * pullMinDistance;
        pull.Step(enemy, SetY(goal, floor + pullHeight * kHoverPart));
        co_await NextTick();
    }
}

Routine GlowbrandForceSO::CollectionRoutine(Weapon weapon) {
    for (const double end = Time::Now() + collectionTime; Time::Now() < end;) {
        const Vec3 center = PlaceOf(weapon);
        for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(center, pullDistance, true, true))
            if (!enemy->Died() && !IsPulled(*enemy)) PullIn(*enemy, OnGround(enemy->Position() - center));
        co_await Seconds(kCollectionPause);
    }
}

// --- the strike

Routine GlowbrandForceSO::AttackRoutine(Weapon weapon) {
    co_await Seconds(hitTime - kWhirlwindAhead);
    PlayWhirlwindFx(weapon);
    co_await Seconds(kWhirlwindAhead);
    const std::vector<Pulled> struck = std::exchange(pulledEnemies_, {});
    StartPushingBack(struck);
    co_await Seconds(kDizzyTime);
    for (const Pulled& pulled : struck)
        if (pulled.enemy) pulled.enemy->Unstun();
}

void GlowbrandForceSO::PlayWhirlwindFx(const Weapon& weapon) const {
    if (oldWhirlwind) {
        SceneObject& effect = Instantiate(*oldWhirlwind, &PlayerTargetUnit::instance->Object());
        if (auto* particles = effect.GetComponent<ParticleSystem>()) particles->Play();
        Destroy(effect, kWhirlwindTime);
    }
    AudioManager::PlayAtPosition(audioPlaceHit, PlaceOf(weapon));
}

void GlowbrandForceSO::StartPushingBack(const std::vector<Pulled>& struck) const {
    for (const Pulled& pulled : struck) {
        if (!pulled.enemy) continue;
        EnemyFSM& enemy = *pulled.enemy;
        HitByHero(enemy, HitType::Indirect, damage, (enemy.Position() - HeroPlace()) * hitImpulse);
        if (enemy.Died()) continue;
        tween::Move(enemy.Object(), tween::Axis::Y, pulled.floor, kLiftTime);
        if (CanPushOnHit(enemy))
            enemy.StartRoutine(PushBack(enemy, pushStartSpeed, kDizzyTime));
        else
            enemy.Unstun();
    }
}

}  // namespace game
