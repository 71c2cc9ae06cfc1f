#include "game/enemies/bosses/tesla_boss.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/bosses/enemy_arrow.h"

namespace game {
namespace {
// Metres around the safe place in which a point of the navigation mesh is looked for.
constexpr float kNearSafePlace = 50;
constexpr float kArrived = 0.2f;  // metres; a nearer boss has arrived
}  // namespace

void TeslaBoss::OnStarted() {
    WalkingBossFSM::OnStarted();
    agent_ = GetComponent<NavigationAgent>();
    animator_ = GetComponent<Animator>();
    body_ = GetComponent<Rigidbody>();
    enemyArrow_ = Object().GetComponentInChildren<EnemyArrow>(true);
}

void TeslaBoss::ActivateArrow(bool active) {
    if (enemyArrow_) enemyArrow_->Object().SetActive(active);
}

void TeslaBoss::GoToPosition(Vec3 targetPosition) {
    if (!std::exchange(isGoingToPosition_, true)) {
        targetPosition_ = targetPosition;
        Unstun();
        GoToHearMode();
        bossAttackMod_->ActivateVisual(false);
        const auto onMesh = Navigation::Current().SamplePosition(targetPosition, kNearSafePlace);
        if (!onMesh) return;
        targetPosition_ = *onMesh;
    }
    RunTo(targetPosition);
}

void TeslaBoss::RunTo(Vec3 place) {
    agent_->SetEnabled(true);
    agent_->SetSpeed(safePositionSpeed);
    animator_->SetTrigger("InPanic");
    if (agent_->Destination() != place || !agent_->HasPath()) agent_->SetDestination(place);
}

// The waiting boss is kinematic. If he could be pushed, the hero would stick to him instead of sliding past.
void TeslaBoss::Arrive() {
    isThere_ = true;
    body_->SetKinematic(true);
    SwitchCurrent(bossAttackMod_.Get());
    animator_->ResetTrigger("InPanic");
    EventAtPosition();
}

void TeslaBoss::ContinuePatrol() {
    isGoingToPosition_ = isThere_ = false;
    body_->SetKinematic(false);
    bossAttackMod_->ActivateVisual(true);
}

void TeslaBoss::Cycle(float delta) {
    if (isThere_) {
        animator_->SetTrigger(ModuleFSM::ANIMATOR_IDLE);  // otherwise the boss would look around
        TurnToHero(Object(), delta);
    } else if (isGoingToPosition_) {
        GoToPosition(targetPosition_);
        if (glm::distance(Position(), targetPosition_) <= kArrived) Arrive();
    } else if (looksAtPlayer_) {
        TurnToHero(Object(), delta);
    } else {
        WalkingBossFSM::Cycle(delta);
    }
}

void TeslaBossAttackModFSM::OnStarted() {
    BulletBossAttackModFSM::OnStarted();
    teslaBoss_ = GetComponent<TeslaBoss>();
}

bool TeslaBossAttackModFSM::CanWalk() const { return !(teslaBoss_ && teslaBoss_->IsGoingToPosition()); }

void TeslaBossAttackModFSM::Attack() {
    BulletBossAttackModFSM::Attack();
    AudioManager::PlayAtPosition(audioPlace, Object().Position());
}

bool NoHitBetweenStates::CanBeHit(HitType, Vec3) const {
    const TeslaBoss* boss = GetComponent<TeslaBoss>();
    return !boss || !boss->IsGoingToPosition();
}

}  // namespace game
