#include "game/enemies/modules/zombie_attack.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/targets.h"
#include "game/enemies/brain/targeting.h"

namespace game {

void ZombieAttackModData::Read(const TuningRow& row) { row.Read("MeleeDamage", damage); }

void ZombieAttackModFSM::Setup(IDataProvider& data) {
    data_ = DataProvider::GetData<ZombieAttackModData>(data, *this);
    hitCooldownTimer_ = hitCooldown;
    Initialized = true;
}

void ZombieAttackModFSM::OnCreated() {
    ChaseAttackModFSM::OnCreated();
    if (animator_) animator_->SetFloat("Offset", Random::Value());  // so that zombies don't move in step
}

void ZombieAttackModFSM::OnStarted() {
    ChaseAttackModFSM::OnStarted();
    Gameplay::EventStopped.Add<&ZombieAttackModFSM::OnGameplayStopped>(this);
    Gameplay::EventResumed.Add<&ZombieAttackModFSM::OnGameplayResumed>(this);
}

void ZombieAttackModFSM::StopHearing() {
    Gameplay::EventStopped.Remove<&ZombieAttackModFSM::OnGameplayStopped>(this);
    Gameplay::EventResumed.Remove<&ZombieAttackModFSM::OnGameplayResumed>(this);
}

void ZombieAttackModFSM::OnGameplayStopped() {
    SetEnabled(false);
    SetChaseState(false);
}

void ZombieAttackModFSM::OnGameplayResumed() {
    if (OwnerDied()) return;
    SetEnabled(true);
    if (Active && !OwnerStunned()) StartChase();
}

// --- the states

bool ZombieAttackModFSM::IsFinished() const { return !IsAttacking() && !targeting_->HasTarget(); }

void ZombieAttackModFSM::Interrupt() {
    StopAttack();
    SetChaseState(false);
}
void ZombieAttackModFSM::Enable() {
    ChaseAttackModFSM::Enable();
    Interrupt();
}
void ZombieAttackModFSM::Disable() {
    ChaseAttackModFSM::Disable();
    Interrupt();
}

void ZombieAttackModFSM::SetSpeed(float speed) { agent_->SetSpeed(speed); }

void ZombieAttackModFSM::Act(float delta) {
    hitCooldownTimer_ += delta;
    if (!IsAttacking() && !TryStartAttack()) Chase();
}

void ZombieAttackModFSM::Chase() {
    if (!isChasing_) SetChaseState(true);
    if (animator_)
        animator_->SetFloat("Speed", InverseLerp(minSpeedForAnim, maxSpeedForAnim, agent_->Speed()));
    agent_->SetEnabled(true);
    if (!target_) target_ = targeting_->GetTarget();
    RunToTarget();
}

// --- the bite

bool ZombieAttackModFSM::TryStartAttack() {
    if (hitCooldownTimer_ < hitCooldown || !targeting_->HasTarget()) return false;
    target_ = targeting_->GetTarget();
    if (glm::length(ToTargetVec()) > startHitDistance) return false;
    attack_ = StartRoutine(AttackRoutine());
    return true;
}

void ZombieAttackModFSM::FaceTarget() {
    const Vec2 way = ToXZ(ToTargetVec());
    if (way != Vec2(0)) Object().SetRotation(Yaw(YawAlong(way)));
}

Routine ZombieAttackModFSM::AttackRoutine() {
    SetChaseState(false);
    hitCooldownTimer_ = 0;
    FaceTarget();
    if (animator_) animator_->SetTrigger(ANIMATOR_HIT);
    if (hitFx) hitFx->Play();
    co_await Pause(timeBeforeHit);
    if (target_ && CanHit(*target_)) Hit(*target_, data_.damage);
    co_await Pause(timeAfterHit);
}

bool ZombieAttackModFSM::CanHit(const ITarget& target) const {
    return !PlayerStatsHandler::instance->Dead() &&
           InConeXZ(target.Position() - Object().Position(), damageDistance, hitDamageAngle,
                    Object().Forward());
}

}  // namespace game
