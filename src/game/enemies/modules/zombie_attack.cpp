#include "game/enemies/modules/zombie_attack.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/targets.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/brain/targeting.h"
#include "game/enemies/kinds/zombies.h"

namespace game {
namespace {
constexpr float kNearTarget = 50;  // metres of the navigation mesh around the target
}

void ZombieAttackModData::Read(const TuningRow& row) { row.Read("MeleeDamage", damage); }

void ZombieAttackModFSM::Setup(IDataProvider& data) {
    data_ = DataProvider::GetData<ZombieAttackModData>(data, *this);
    hitCooldownTimer_ = hitCooldown;
    Initialized = true;
}

void ZombieAttackModFSM::OnCreated() {
    ConeAttackModFSM::OnCreated();
    agent_ = GetComponent<NavigationAgent>();
    animator_ = GetComponent<Animator>();
    if (animator_) animator_->SetFloat("Offset", Random::Value());  // they don't move in step
}

void ZombieAttackModFSM::OnStarted() {
    ConeAttackModFSM::OnStarted();
    Gameplay::EventStopped.Add<&ZombieAttackModFSM::OnGameplayStopped>(this);
    Gameplay::EventResumed.Add<&ZombieAttackModFSM::OnGameplayResumed>(this);
}

void ZombieAttackModFSM::StopListening() {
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
    const EnemyFSM* master = GetComponent<EnemyFSM>();
    if (Active && !(master && master->Stunned())) StartChase();
}

// --- the states

bool ZombieAttackModFSM::IsFinished() const { return !IsAttacking() && !targeting_->HasTarget(); }
bool ZombieAttackModFSM::IsAggroed() const { return targeting_->HasTarget() || !IsFinished(); }

void ZombieAttackModFSM::Interrupt() {
    StopAttack();
    SetChaseState(false);
}
void ZombieAttackModFSM::Enable() {
    ConeAttackModFSM::Enable();
    Interrupt();
}
void ZombieAttackModFSM::Disable() {
    ConeAttackModFSM::Disable();
    Interrupt();
}

void ZombieAttackModFSM::StartChase() {
    if (!IsAttacking()) SetChaseState(true);
}
void ZombieAttackModFSM::SetSpeed(float speed) { agent_->SetSpeed(speed); }

void ZombieAttackModFSM::SetChaseState(bool active) {
    isChasing_ = active;
    agent_->SetEnabled(active);
    if (animator_) animator_->SetBool(ANIMATOR_WALKING, active);
}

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
    if (!target_) return;
    if (const auto goal = Navigation::Current().SamplePosition(target_->Position(), kNearTarget))
        agent_->SetDestination(*goal);
}

// --- the bite

bool ZombieAttackModFSM::TryStartAttack() {
    if (hitCooldownTimer_ < hitCooldown || !targeting_->HasTarget()) return false;
    target_ = targeting_->GetTarget();
    if (glm::length(ToTargetVec()) > startHitDistance) return false;
    attack_ = StartRoutine(AttackRoutine());
    return true;
}

Vec3 ZombieAttackModFSM::ToTargetVec() const {
    return target_ ? target_->Position() - Object().Position() : kZero;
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
    if (target_ && CanHit(*target_)) Hit(*target_);
    co_await Pause(timeAfterHit);
}

bool ZombieAttackModFSM::CanHit(const ITarget& target) const {
    return !PlayerStatsHandler::instance->Dead() &&
           InConeXZ(target.Position() - Object().Position(), damageDistance, hitDamageAngle,
                    Object().Forward());
}

void ZombieAttackModFSM::Hit(ITarget& target) {
    EventAttacked(Object().Position());
    target.GetHit(HitType::Melee, this, data_.damage, Normalized(ToTargetVec()) * killImpulse);
}

// --- infection

void ZombieAttackInfectionModFSM::RunHitAnimation() {
    if (animator_) animator_->SetTrigger(ANIMATOR_HIT);
}

void ZombieAttackInfectionModFSM::Act(float delta) {
    ZombieAttackModFSM::Act(delta);
    if (!target_ || glm::length(ToTargetVec()) >= minWarningMarkerDistance) return;
    if (std::ranges::find(hostageTargets_, target_) != hostageTargets_.end()) return;
    hostageTargets_.push_back(target_);
    EventInRange(*target_, *GetComponent<ZombieFSM>());
}

Routine ZombieAttackInfectionModFSM::AttackRoutine() {
    constexpr float kStandsFor = 0.5f;  // seconds
    if (dynamic_cast<PlayerTargetUnit*>(target_.Get())) {
        co_await ZombieAttackModFSM::AttackRoutine();
        co_return;
    }
    FaceTarget();
    ReadyToInfect(*GetComponent<ZombieFSM>());
    co_await Pause(kStandsFor);
}

}  // namespace game
