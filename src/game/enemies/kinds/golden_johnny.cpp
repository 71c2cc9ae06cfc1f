#include "game/enemies/kinds/golden_johnny.h"

#include "engine/core/time.h"
#include "game/enemies/body/unit_trail.h"
#include "game/enemies/brain/module_kinds.h"

namespace game {

void GoldenJohnnyFSM::OnCreated() {
    EnemyFSM::OnCreated();
    if (trail) trail->Target = this;
}

void GoldenJohnnyFSM::OnFrame() { Cycle(Time::Delta()); }

void GoldenJohnnyFSM::Cycle(float delta) {
    if (stunned_) return;
    waitTimer_ += delta;
    if (waitTimer_ < StartDelay) return;
    if (IsCurrent(movementMod_.Get())) movementMod_->Act(delta);
    if (trail) trail->isSpawning = !movementMod_->IsFinished();
}

}  // namespace game
