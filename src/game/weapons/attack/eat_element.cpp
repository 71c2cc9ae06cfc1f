#include "game/weapons/attack/eat_element.h"

#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/hero_hits.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {

void WeaponEatAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    const Vec3 position = HittableTargeter::GetTransformPosition(&target);
    const Vec3 way = position - initialPosition;
    auto* enemy = dynamic_cast<EnemyFSM*>(&target);
    if (enemy) EnemyCollection::RetainEnemy(*enemy);
    target.GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), damage,
                  WeaponAttackElementUtil::CalculateHitImpulse(way, hitImpulse), -way);
    if (enemy && enemy->Died()) Eat(*enemy);
    if (enemy) EnemyCollection::ReleaseEnemy(*enemy);
    WeaponAttackElementUtil::RaiseHitNoise(position, target);
    EventAttackedInstant(&target, initialPosition, position);
}

void WeaponEatAttackElement::Eat(EnemyFSM& enemy) {
    PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    stats.AddHealthArmor(healOnEat, 0);
    if (EnemyRagdoll* ragdoll = enemy.TryGetRagdoll()) ragdoll->SetBodyUndetectable();
    EnemyCollection::RetainEnemy(enemy);
    Character::instance->StartRoutine(
        [self = shared_from_this(), this, held = Ref(&enemy)] { return EatRoutine(held); });
    constexpr float kNearlyFull = 0.99f;
    if (stats.HealthPercentage() < kNearlyFull) stats.ShowHealthBar();
}

Routine WeaponEatAttackElement::EatRoutine(Ref<EnemyFSM> enemy) {
    constexpr float kPullTime = 0.28f, kGoneTime = 0.33f;  // seconds; then a heart appears
    constexpr float kPull = 9;                             // metres a second for each metre to the hero
    constexpr float kHeartHeight = 1.8f, kHeartTime = 2;
    const SceneObject& hero = Character::instance->Object();
    EnemySkinHost* skin = enemy->GetSkinHost();
    for (float time = 0; time < kPullTime && skin; time += Time::Delta()) {
        Rigidbody& root = skin->RootBone();
        root.SetVelocity((hero.Position() - root.Object().Position()) * kPull);
        co_await NextTick();
        if (!enemy) co_return;
    }
    if (skin) skin->ToggleRenderers(false);
    co_await Seconds(kGoneTime);
    const PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    if (healEffect && stats.Health() < stats.HealthMax() - 0.2f * healOnEat) {
        SceneObject& heart = Instantiate(*healEffect, &stats.Object(), {kUp * kHeartHeight});
        if (auto* particles = heart.GetComponent<ParticleSystem>()) particles->Play();
        Destroy(heart, kHeartTime);
    }
    if (enemy) EnemyCollection::ReleaseEnemy(*enemy);
}

}  // namespace game
