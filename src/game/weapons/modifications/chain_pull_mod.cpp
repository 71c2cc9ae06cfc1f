#include "game/weapons/modifications/chain_pull_mod.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/player_stats_handler.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/module.h"
#include "game/level_content/minigames/wire.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/drag.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/targeting/enemy_hold.h"

namespace game {
namespace {
constexpr float kDazedTime = 1;  // seconds that an enemy who was pushed away takes to recover

Vec3 FromHero(const EnemyFSM& enemy) { return enemy.Position() - HeroPlace(); }

bool IsTargetable(const IHittable* target) {
    return std::ranges::any_of(EnemyCollection::AllTargetables(),
                               [&](const InterfaceRef<IHittable>& known) { return known == target; });
}
}  // namespace

// --- the hook on its way

void BlazePullModSO::OnUpgradeApply(WeaponGameplayController&) {
    attackContexts_.clear();  // hooks of a level that has ended
    EnemyCollection::instance->EventEnemyKill.AddOnce<&BlazePullModSO::OnEnemyKilled>(this);
}

void BlazePullModSO::OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) {
    auto* enemy = dynamic_cast<EnemyFSM*>(projectile->TargetHittable.Get());
    if (!enemy) return;
    SingletonTimer::AddTimer(chainSoundDelay, this,
                             [this] { AudioManager::PlayAtPosition(chainSound, HeroPlace()); });
    Ref<SceneObject> cable;
    if (wire) {
        cable = &Instantiate(*wire, weapon.Object().Parent());
        cable->GetComponent<Wire>()->endPoint = &projectile->Object();
    }
    attackContexts_.push_back(
        std::make_shared<AttackContext>(AttackContext{enemy, projectile, cable, {}, {}}));
}

void BlazePullModSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile, IHittable* target) {
    if (!target) return StopAttack(projectile);  // a wall was in the way
    if (!IsTargetable(target)) return;
    EnemyFSM* enemy = LivingEnemy(target);
    const Context context = FindContext(projectile);
    if (!enemy || !context || !(context->enemy == enemy) || context->attackRoutine.Running()) {
        HitByHero(*target, HitType::Projectile, 1, kUp);
        return StopAttack(projectile);
    }
    Catch(*enemy, context);
}

// --- the caught enemy

void BlazePullModSO::Catch(EnemyFSM& enemy, const Context& context) {
    const bool isBoss = IsBigBoss(enemy);
    if (!isBoss && enemy.GetDamageable().Health() > 1)
        HitByHero(enemy, HitType::Projectile, 1, FromHero(enemy));
    if (addArmorAmount > 0) {
        PlayerStatsHandler::instance->AddHealthArmor(0, addArmorAmount);
        PlayerStatsHandler::instance->ShowHealthBar();
    }
    if (enemy.Died()) return;  // the hit was harder than usual, and OnEnemyKilled has ended the attack
    context->pullRoutine = enemy.StartRoutine(PullRoutine(enemy));
    context->attackRoutine = enemy.StartRoutine(AttackRoutine(enemy, context, !isBoss && !IsMelee(enemy)));
}

Routine BlazePullModSO::AttackRoutine(EnemyFSM& enemy, Context context, bool pushOnHit) {
    enemy.Stun(HitType::Projectile, FromHero(enemy));
    if (auto* animator = enemy.GetComponent<Animator>()) animator->SetTrigger(ModuleFSM::ANIMATOR_DODGING);

    const float releaseTime = (hitAnimationStartTime + hitTime) * 0.5f;
    co_await Seconds(hitAnimationStartTime);
    Character::instance->Animations().AnimateHit(0);
    co_await Seconds(releaseTime - hitAnimationStartTime);
    context->ReleaseProjectileAndWire();
    co_await Seconds(hitTime - releaseTime);
    context->pullRoutine.Stop();
    HitEnemy(enemy, pushOnHit);
    if (pushOnHit) co_await Seconds(kDazedTime);
    enemy.Unstun();
    End(context);
}

Routine BlazePullModSO::PullRoutine(EnemyFSM& enemy) {
    Pull pull{pullStartSpeed, pullTime};
    while (true) {
        // An enemy who is nearer stays where he is. Otherwise a hero who runs into him would press him
        // through the wall behind him.
        if (const Vec3 way = FromHero(enemy); glm::length(way) > pullMinDistance)
            pull.Step(enemy, HeroPlace() + Normalized(way) * pullMinDistance);
        co_await NextTick();
    }
}

void BlazePullModSO::HitEnemy(EnemyFSM& enemy, bool pushOnHit) {
    if (!pushOnHit) enemy.Unstun();
    if (eatAfterPull)
        Eat(enemy);
    else
        HitByHero(enemy, HitType::UnreflectableDirect, 1, FromHero(enemy) * impulse);
    if (pushOnHit && !enemy.Died() && !IsZombie(enemy))
        enemy.StartRoutine(PushBack(enemy, pushStartSpeed, kDazedTime));
}

void BlazePullModSO::Eat(EnemyFSM& enemy) {
    const EnemyHold hold(enemy);
    HitByHero(enemy, HitType::Instant, 1, kZero);
    if (enemy.Died() && enemy.GetSkinHost()) enemy.GetSkinHost()->ToggleRenderers(false);
}

// --- the end

BlazePullModSO::Context BlazePullModSO::FindContext(const PlayerProjectile* projectile) const {
    const auto found = std::ranges::find_if(attackContexts_, [&](const Context& context) {
        return projectile && context->projectile == projectile;
    });
    return found == attackContexts_.end() ? nullptr : *found;
}

void BlazePullModSO::End(const Context& context) {
    context->ReleaseProjectileAndWire();
    std::erase(attackContexts_, context);
    context->pullRoutine.Stop();
    context->attackRoutine.Stop();
}

void BlazePullModSO::StopAttack(const PlayerProjectile* projectile) {
    if (const Context context = FindContext(projectile)) End(context);
}

void BlazePullModSO::OnEnemyKilled(EnemyFSM& enemy) {
    for (const Context& context : std::vector(attackContexts_))
        if (context->enemy == &enemy) End(context);
}

void BlazePullModSO::AttackContext::ReleaseProjectileAndWire() {
    if (wire) Destroy(*wire);
    if (projectile) projectile->Object().SetActive(false);
    wire = nullptr;
    projectile = nullptr;
}

}  // namespace game
