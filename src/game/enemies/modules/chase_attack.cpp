#include "game/enemies/modules/chase_attack.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/scene/scene_object.h"
#include "game/core/units/targets.h"
#include "game/enemies/brain/targeting.h"

namespace game {

void ChaseAttackModFSM::OnCreated() {
    ConeAttackModFSM::OnCreated();
    agent_ = GetComponent<NavigationAgent>();
    animator_ = GetComponent<Animator>();
}

bool ChaseAttackModFSM::IsAggroed() const { return targeting_->HasTarget() || !IsFinished(); }

void ChaseAttackModFSM::StartChase() {
    if (!IsAttacking()) SetChaseState(true);
}

void ChaseAttackModFSM::SetChaseState(bool active) {
    isChasing_ = active;
    agent_->SetEnabled(active);
    if (animator_) animator_->SetBool(ANIMATOR_WALKING, active);
}

void ChaseAttackModFSM::RunToTarget() {
    // Metres around the target in which a point of the navigation mesh is looked for.
    constexpr float kNearTarget = 50;
    if (!target_) return;
    if (const auto goal = Navigation::Current().SamplePosition(target_->Position(), kNearTarget))
        agent_->SetDestination(*goal);
}

Vec3 ChaseAttackModFSM::ToTargetVec() const {
    return target_ ? target_->Position() - Object().Position() : kZero;
}

void ChaseAttackModFSM::Hit(ITarget& target, float damage) {
    EventAttacked(Object().Position());
    target.GetHit(HitType::Melee, this, damage, Normalized(ToTargetVec()) * killImpulse);
}

}  // namespace game
