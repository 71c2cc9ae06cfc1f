#include "game/enemies/modules/run_away.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/scene/scene_object.h"

namespace game {

void RunAwayModFSM::OnCreated() {
    agent_ = GetComponent<NavigationAgent>();
    animator_ = GetComponent<Animator>();
}

float RunAwayModFSM::GetPrevAng() const { return ToEuler(Object().Rotation()).y; }

void RunAwayModFSM::Act(float) {
    constexpr float kThere = 1;     // metres
    if (!target) finished_ = true;  // there is no place to run to
    if (std::exchange(waiting_, false)) StartRoutine(Run());
    if (finished_ || glm::length(Object().Position() - target->Position()) >= kThere) return;
    SetRunningAnimation(false, 1);
    agent_->SetEnabled(false);
    finished_ = true;
}

Routine RunAwayModFSM::Run() {
    co_await NextTick();
    if (finished_ || OwnerDied()) co_return;
    SetRunningAnimation(true, 1);
    agent_->SetSpeed(runSpeed);
    agent_->SetDestination(target->Position());
    agent_->SetEnabled(true);
}

void RunAwayModFSM::SetRunningAnimation(bool running, float speed) {
    if (!animator_) return;
    animator_->SetBool(ANIMATOR_WALKING, running);
    animator_->speed = std::max(std::sqrt(speed), 0.2f);
}

void RunAwayModFSM::Interrupt() {
    MovementModFSM::Interrupt();
    agent_->SetEnabled(false);
}
void RunAwayModFSM::Disable() { agent_->SetEnabled(false); }

}  // namespace game
