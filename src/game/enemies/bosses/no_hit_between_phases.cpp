#include "game/enemies/bosses/no_hit_between_phases.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/brain/module_kinds.h"

namespace game {

void NoHitBetweenPhases::OnStarted() { enemy_ = GetComponent<EnemyFSM>(); }

bool NoHitBetweenPhases::InPhase() const {
    return enemy_ && dynamic_cast<const BossPhasesModFSM*>(enemy_->Current());
}

void NoHitBetweenPhases::OnFrame() {
    immuneTimer_ = InPhase() ? additionalImmuneTime : immuneTimer_ - Time::Delta();
}

bool NoHitBetweenPhases::CanBeHit(HitType hitType, Vec3) const {
    constexpr float kOver = 0.01f;
    return hitType == HitType::UnreflectableDirect || (!InPhase() && immuneTimer_ < kOver);
}

}  // namespace game
