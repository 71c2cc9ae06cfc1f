#include "game/enemies/brain/hearing_enemy.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/brain/targeting.h"

namespace game {
namespace {
constexpr float kOwnNoise = 1;           // metres; nearer noises count as the enemy's own
constexpr int kTicksPerCorpseCheck = 5;  // the check is slow, as it looks at every corpse
}  // namespace

void HearingEnemyFSM::OnStarted() {
    EnemyFSM::OnStarted();
    damageable_->EventDamage.Add<&HearingEnemyFSM::OnDamage>(this);
    NoiseTransmitter::AddListener<&HearingEnemyFSM::Hear>(this);
}

void HearingEnemyFSM::StopHearing() { NoiseTransmitter::RemoveListener<&HearingEnemyFSM::Hear>(this); }

void HearingEnemyFSM::Cycle(float delta) {
    if (stunned_) return;
    const bool hearing = IsCurrent(hearMod_.Get());
    if (hearing || IsCurrent(movementMod_.Get())) {
        const bool sees = targeting_->HasTarget();
        // At a corner the enemy sees a target before he can shoot at it.
        const bool goesOn = sees && hearing && hearMod_->IsOnTheWay() && !attackMod_->CanReachTarget();
        if (sees && !goesOn)
            SwitchCurrent(attackMod_.Get());
        else if (hearing && hearMod_->IsFinished())
            SwitchCurrent(movementMod_.Get());
        else
            Current()->Act(delta);
        if (goesOn)  // the enemy faces the target while he walks on
            Object().SetRotation(Yaw(YawAlong(ToXZ(targeting_->GetTarget()->Position() - Position()))));
    }
    if (IsCurrent(hearMod_.Get()) && hearMod_->IsAlerted()) return;
    if (Time::Tick() % kTicksPerCorpseCheck != 0) return;
    if (hearMod_ && hearMod_->CheckCorpses() && !IsCurrent(hearMod_.Get())) SwitchCurrent(hearMod_.Get());
}

void HearingEnemyFSM::Hear(Vec3 position, IHittable*) {
    if (!Enabled() || stunned_ || !hearMod_ || IsCurrent(attackMod_.Get())) return;
    if (glm::length(position - Position()) < kOwnNoise || !hearMod_->CanHear(position)) return;
    if (!IsCurrent(hearMod_.Get())) SwitchCurrent(hearMod_.Get());
    hearMod_->Hear(position);
}

void HearingEnemyFSM::HearGuaranteed(Vec3 position) {
    if (stunned_) return;
    if (!IsCurrent(hearMod_.Get())) SwitchCurrent(hearMod_.Get());
    hearMod_->Hear(position);
}

void HearingEnemyFSM::OnDamage(Component* source, IHittable*, float, Vec3) {
    if (source && source->HasObject()) HearGuaranteed(source->Object().Position());
}

void HearingEnemyFSM::SetChasingTargets() {
    if (hearMod_) hearMod_->SetChasingTargets(*this);
}

void HearingEnemyFSM::SpeedUp(float multiplier) { hearMod_->SpeedUp(multiplier); }

void JohnnyFSM::Cycle(float delta) {
    if (stunned_) return;
    if (!IsCurrent(attackMod_.Get())) {
        HearingEnemyFSM::Cycle(delta);
    } else if (attackMod_->IsAggroed()) {
        attackMod_->Act(delta);
    } else {
        LookForHero();
    }
}

}  // namespace game
