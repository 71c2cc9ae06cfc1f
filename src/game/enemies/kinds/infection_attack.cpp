#include "game/enemies/kinds/infection_attack.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"
#include "game/character/player_target_unit.h"
#include "game/enemies/kinds/zombies.h"

namespace game {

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
    SetChaseState(false);
    FaceTarget();
    ReadyToInfect(*GetComponent<ZombieFSM>());
    co_await Pause(kStandsFor);
}

}  // namespace game
