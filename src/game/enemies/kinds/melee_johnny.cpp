#include "game/enemies/kinds/melee_johnny.h"

#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/melee_attack.h"

namespace game {

void MeleeJohnnyFSM::OnStarted() {
    KnockedBack::OnStarted();
    melee_ = GetComponent<MeleeAttackModFSM>();
    melee_->EventAttacked.Add<&MeleeJohnnyFSM::OnAttacked>(this);
}

void MeleeJohnnyFSM::OnAttacked(Vec3 position) {
    AudioManager::PlayAtPosition(AudioPlace::Enemy_Hit, position);
}

bool MeleeJohnnyFSM::IsJumping() const { return melee_ && melee_->IsJumping(); }

bool MeleeJohnnyFSM::IsTargetable() const {
    return (isOverridingTargetable_ || !IsJumping()) && HearingEnemyFSM::IsTargetable();
}

void MeleeJohnnyFSM::Cycle(float delta) {
    if (stunned_) return;
    if (IsCurrent(attackMod_.Get())) {
        if (!attackMod_->IsFinished()) return attackMod_->Act(delta);
        LookForHero();
    } else if (InPhase()) {
        ActPhase(delta, hitPosition_);
    } else {
        HearingEnemyFSM::Cycle(delta);
    }
}

void MeleeJohnnyFSM::OnDamage(Component*, IHittable*, float, Vec3 impulse) {
    if (!IsCurrent(attackMod_.Get())) {
        KnockBack(impulse);
    } else if (!IsJumping()) {
        GetComponent<MeleeDamagePhaseModFSM>()->StartHitAnimation();
    }
}

void MeleeJohnnyFSM::HearGuaranteed(Vec3 position) {
    if (!IsJumping()) KnockedBack::HearGuaranteed(position);
}

}  // namespace game
