#include "game/enemies/kinds/sniper_mode_enemy.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/brain/module_kinds.h"

namespace game {

void SniperModeEnemyFSM::OnStarted() {
    HearingEnemyFSM::OnStarted();
    DrawInterval();
}

void SniperModeEnemyFSM::DrawInterval() {
    const Vec2 range = attackInterval.Value();
    attackInterval_ = Random::Range(range.x, range.y);
}

void SniperModeEnemyFSM::OnFrame() {
    if (gameplayActive.Value()) Cycle(Time::Delta());
}

void SniperModeEnemyFSM::MakeCalm() {
    hearMod_->Interrupt();
    MasterFSM::SwitchCurrent(movementMod_.Get());
}

void SniperModeEnemyFSM::Cycle(float delta) {
    if (stunned_) return;
    if (hearMod_->IsAlerted()) isAggroed_ = true;
    if (IsCurrent(attackMod_.Get())) {
        if (attackTimer_ > attackInterval_) {
            if (CanShootPlayer()) attackMod_->Act(delta);
            attackTimer_ = 0;
            DrawInterval();
        }
        if (attackMod_->IsFinished()) SwitchCurrent(hearMod_.Get());
    } else if (isAggroed_) {
        attackTimer_ += delta;
        if (attackTimer_ > attackInterval_) return SwitchCurrent(attackMod_.Get());
    }
    HearingEnemyFSM::Cycle(delta);
}

bool SniperModeEnemyFSM::CanShootPlayer() const {
    constexpr float kHeadOffset = 1.4f;  // metres
    const Vec3 from = HitBone().Position();
    const Vec3 way = HeroPlace() + kUp * kHeadOffset - from;
    return !Physics::Current().Raycast(from, way, glm::length(way), masks::kWalls);
}

}  // namespace game
