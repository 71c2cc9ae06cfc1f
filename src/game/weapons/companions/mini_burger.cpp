#include "game/weapons/companions/mini_burger.h"

#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/scene/world.h"
#include "game/base/collection_ext.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/companions/everywhere_walker.h"

namespace game {
namespace {
constexpr AnimatorName kRun = "Run", kSpeed = "Speed";
constexpr int kCorpseTicks = 30, kSearchTicks = 10;  // between two looks at a dead target, and for a new one
constexpr float kAttackAnimationSpeed = 2;
constexpr float kHurtPause = 1;  // seconds in which the burger ignores further hits on the hero
}  // namespace

void MiniBurgerAI::OnCreated() {
    walker_ = GetComponent<EverywhereWalker>();
    agent_ = GetComponent<NavigationAgent>();
    animator_ = Object().GetComponentInChildren<Animator>();
    sleepAtBornTimer_ = sleepAtBornTime;
    ++Amount;
}

void MiniBurgerAI::OnStarted() {
    PlayerStatsHandler::instance->EventDamage.Add<&MiniBurgerAI::OnHeroHurt>(this);
    Gameplay::EventFinished.Add<&MiniBurgerAI::Explode>(this);
    if (animator_) animator_->SetTrigger(kRun);
}

void MiniBurgerAI::OnDestroyed() { --Amount; }

void MiniBurgerAI::OnFrame() {
    if (sleepAtBornTimer_ > 0) {
        sleepAtBornTimer_ -= Time::Delta();
        return;
    }
    playerHittedTimer_ -= Time::Delta();
    if (animator_) {
        const float speed = agent_->Speed() > 0 ? glm::length(agent_->Velocity()) / agent_->Speed() : 0;
        animator_->SetFloat(kSpeed, legsCurve.Empty() ? speed : legsCurve(speed));
    }
    if (target_) walker_->Move(ApproachPoint());
    UpdateTargeting();
}

bool MiniBurgerAI::Roams() const { return !target_ || target_ == &Character::instance->Object(); }

Vec3 MiniBurgerAI::ApproachPoint() const {
    const Vec3 goal = target_->Position();
    return goal + kUp * 0.1f - Normalized(SetY(goal - Object().Position(), 0)) * minDistanceToPlayer;
}

void MiniBurgerAI::UpdateTargeting() {
    const Vec3 place = Object().Position();
    // A boss behind his shield can't be hurt.
    if (targetDamageable_ && !targetDamageable_->Enabled()) FollowHero();
    if (targetDamageable_ && targetDamageable_->Died() && Time::Tick() % kCorpseTicks == 0) {
        const Vec3 body = targetDamageable_->Object().Position();
        if (targetDamageable_->CanBeHit(HitType::Indirect, Normalized(place - body)) &&
            glm::distance(place, body) < AutoActivationDistance)
            return Explode();
        FollowHero();
    }
    if (Roams()) {
        if (Time::Tick() % kSearchTicks == 0) LookForEnemies();
    } else if (glm::distance(place, target_->Position()) < MyActivationDistance) {
        Explode();
    }
}

void MiniBurgerAI::LookForEnemies() {
    std::vector<EnemyFSM*> enemies =
        EnemyCollection::instance->GetEnemies(Object().Position(), aggroRange, true, true);
    std::erase_if(enemies, [](const EnemyFSM* enemy) { return enemy->Died(); });
    if (enemies.empty()) return FollowHero();
    Attack(MinBy(enemies, [&](const EnemyFSM* enemy) {
               return glm::distance(enemy->Position(), Object().Position());
           })->GetDamageable());
}

void MiniBurgerAI::FollowHero() {
    target_ = &Character::instance->Object();
    targetDamageable_ = nullptr;
    walker_->SetSpeed(walkSpeed);
    if (animator_) animator_->speed = 1;
}

void MiniBurgerAI::Attack(Damageable& enemy) {
    target_ = &enemy.Object();
    targetDamageable_ = &enemy;
    walker_->SetSpeed(attackSpeed);
    if (animator_) animator_->speed = kAttackAnimationSpeed;
}

void MiniBurgerAI::OnHeroHurt(HitType type, Component* source, float) {
    if (playerHittedTimer_ > 0) return;
    playerHittedTimer_ = kHurtPause;
    if (type == HitType::Indirect || !Roams() || !source) return;
    if (auto* attacker = source->GetComponent<Damageable>()) Attack(*attacker);
}

void MiniBurgerAI::Explode() {
    if (!Enabled()) return;
    SetEnabled(false);
    explosion.Explode(Object().Position(), this);
    Destroy(Object());
}

}  // namespace game
