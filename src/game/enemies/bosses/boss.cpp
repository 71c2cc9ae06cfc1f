#include "game/enemies/bosses/boss.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/enemy_arrow.h"
#include "game/enemies/bosses/toxic_trails.h"
#include "game/enemies/brain/targeting.h"
#include "game/enemies/modules/patrol.h"

namespace game {
namespace {

// Whether a hit was strong by itself, or took the last part of a whole health point.
bool IsHeavy(float damage, float healthLeft) {
    constexpr float kHard = 0.99f, kTolerance = 0.01f;
    const float before = healthLeft + damage, point = std::trunc(before);
    return damage > kHard || (before > point + kTolerance && healthLeft < point + kTolerance);
}

}  // namespace

void BossBaseFSM::OnCreated() {
    EnemyFSM::OnCreated();
    phases_ = GetComponent<BossPhasesModFSM>();
    enemyArrow_ = Object().GetComponentInChildren<EnemyArrow>(true);
    damageable_->EventDamage.Add<&BossBaseFSM::OnHit>(this);
    damageable_->EventDeath.Add<&BossBaseFSM::OnHit>(this);
}

void BossBaseFSM::ActivateArrow(bool active) {
    if (enemyArrow_) enemyArrow_->Object().SetActive(active);
}

void BossBaseFSM::StartFight() {
    active_ = true;
    TakeRound();
}

// When there are no more rounds, the boss keeps the last one.
void BossBaseFSM::TakeRound() {
    PatrolModFSM* patrol = GetComponent<PatrolModFSM>();
    if (phasesType != PhasesType::Patrol || patrolPointsGroups.empty() || !patrol) return;
    currentPatrolPointsGroup_ = std::min(currentPatrolPointsGroup_, patrolPointsGroups.size() - 1);
    patrol->SetNewPoints(patrolPointsGroups[currentPatrolPointsGroup_], true);
}

void BossBaseFSM::OnHit(Component*, IHittable*, float damage, Vec3 impulse) {
    const float health = damageable_->Health();
    if (phases_ && !Died() && IsHeavy(damage, health)) {
        SwitchCurrent(phases_.Get());
        phases_->Hit(impulse);
    }
    EventHealthChanged(health, damageable_->HealthMax());
}

void BossBaseFSM::Stun(HitType type, Vec3 direction) {
    if (!damageable_->CanBeHit(type, direction)) return;
    EnemyFSM::Stun(type, direction);
    if (phases_) phases_->Disable();
}

void BossBaseFSM::Unstun() {
    EnemyFSM::Unstun();
    if (phases_ && !Died()) phases_->Enable();
}

void BossBaseFSM::Cycle(float delta) {
    if (stunned_ || !active_) return;
    if (isLookingAtPlayer_) {
        TurnToHero(Object(), delta);
    } else if (IsCurrent(phases_.Get())) {
        if (!phases_->IsFinished()) return phases_->Act(delta);
        ++currentPatrolPointsGroup_;
        TakeRound();
        attackMod_->ResetFieldOfView();
        OnPhaseEnded();
        SwitchCurrent(movementMod_.Get());
    } else if (IsCurrent(attackMod_.Get())) {
        if (!ActAttack(delta) || ShootsInVain(delta)) LookForHero();
    } else if (targeting_->HasTarget() && !ComesNearer(delta)) {
        inVain_ = 0;
        SwitchCurrent(attackMod_.Get());
    } else if (IsCurrent(hearMod_.Get()) && hearMod_->IsFinished()) {
        SwitchCurrent(movementMod_.Get());
    } else {
        Current()->Act(delta);
    }
}

// True when the boss has fired at a wall for too long: at a corner he sees a target before a bullet can reach
// it.
bool BossBaseFSM::ShootsInVain(float delta) {
    constexpr float kPatience = 2;  // seconds
    inVain_ = attackMod_->CanReachTarget() || IsNear() ? 0 : inVain_ + delta;
    return inVain_ > kPatience;
}

// After firing in vain, the boss walks for up to two seconds before he fires again. Once a shot from his
// middle is free he still takes a few steps, because he holds his gun a little aside.
bool BossBaseFSM::ComesNearer(float delta) {
    constexpr float kHaste = 5;
    inVain_ -= attackMod_->CanReachTarget() ? kHaste * delta : delta;
    return IsCurrent(hearMod_.Get()) && inVain_ > 0 && !IsNear();
}

// Some bosses don't shoot at a target nearer than a metre, so they should not come that near.
bool BossBaseFSM::IsNear() const {
    constexpr float kNear = 1.2f;  // metres
    const ITarget* target = targeting_->GetTarget();
    return target && TargetExtensions::DistanceTo(*target, Position()) < kNear;
}

bool BossFSM::ActAttack(float delta) {
    if (attackMod_->IsFinished()) return false;
    attackMod_->Act(delta);
    return true;
}

// --- the boss who sprays

void BossStreamFSM::OnStarted() {
    constexpr float kStands = 0.5f;  // seconds until the boss stands still on the floor
    BossBaseFSM::OnStarted();
    SingletonTimer::AddTimer(kStands, this, [this] { height_ = Position().y; });
}

void BossStreamFSM::Cycle(float delta) {
    if (height_ && !stunned_) Object().SetPosition(SetY(Position(), *height_));
    BossBaseFSM::Cycle(delta);
}

bool BossStreamFSM::ActAttack(float delta) {
    if (!attackMod_->IsFinished()) return attackMod_->Act(delta), true;
    attackMod_->ResetFieldOfView();
    return false;
}

void BossStreamFSM::OnPhaseEnded() {
    if (trail) trail->isSpawning = false;
}

void BossStreamFSM::OnHit(Component* source, IHittable* damaged, float damage, Vec3 impulse) {
    BossBaseFSM::OnHit(source, damaged, damage, impulse);
    if (trail) trail->isSpawning = true;
}

}  // namespace game
