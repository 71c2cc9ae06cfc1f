#include "game/enemies/modules/damage_phases.h"

#include "engine/animation/animator.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/core/play/hero_place.h"

namespace game {

void StaggerPhaseModFSM::OnCreated() {
    animator_ = GetComponent<Animator>();
    body_ = GetComponent<Rigidbody>();
}

void StaggerPhaseModFSM::StartHitAnimation() {
    if (animator_) animator_->SetTrigger(ANIMATOR_DODGING);
}

void StaggerPhaseModFSM::Hit(Vec3) {
    const Stagger stagger = Numbers();
    const Vec3 toHero = Normalized(SetY(HeroPlace() - Object().Position(), 0));
    pushVelocity_ = -toHero * stagger.push;
    if (stagger.alignToPlayer && ToXZ(toHero) != Vec2(0)) Object().SetRotation(Yaw(YawAlong(ToXZ(toHero))));
    finished_ = false;
    Push(pushVelocity_);
    stunTimer_ = stagger.stunTime;
    StartHitAnimation();
}

bool StaggerPhaseModFSM::Staggers(float delta) {
    if (finished_) return false;
    // Without a stun time the stagger ends at once.
    finished_ = delta > stunTimer_ || stunTimer_ <= 0;
    if (!finished_) stunTimer_ -= delta;
    return !finished_;
}

void MeleeDamagePhaseModFSM::Act(float delta) {
    constexpr float kBraking = 35;  // metres a second, each second
    if (!Staggers(delta)) return;
    pushVelocity_ = MoveTowards(pushVelocity_, kZero, kBraking * delta);
    if (body_) body_->SetVelocity(pushVelocity_);
}

void WalkingBossDamagePhaseModData::Read(const TuningRow& row) {
    row.Read("BossAlignToPlayer", alignToPlayer);
    row.Read("BossPushForceToBoss", pushForceToBoss);
    row.Read("BossHitStunTime", hitStunTime);
}

void WalkingBossDamagePhaseModFSM::Push(Vec3 velocity) {
    if (body_) body_->AddImpulse(velocity * body_->Mass());
}

}  // namespace game
