#include "game/enemies/modules/sniper_attack.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/player_stats_handler.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/brain/targeting.h"

namespace game {
namespace {
constexpr float kDelay = 0.5f;      // seconds, to aim and after the shot
constexpr float kTurnTime = 0.25f;  // seconds, while the enemy aims
constexpr float kSight = 1000;      // metres
constexpr float kPush = 5;          // metres a second; with less, a killed hero stays on his knees
}  // namespace

void SniperAttackModFSM::OnCreated() { animator_ = GetComponent<Animator>(); }

void SniperAttackModFSM::Act(float) {
    if (!target_) {
        const Targeting& targeting = *GetComponent<Targeting>();
        isFinished_ = true;
        if (!TargetMasks::IsInMask(UnitRole::Player, targeting.TargetsRoleMask)) return;
        const std::vector<ITarget*> targets = UnitsManager::instance->GetTargets(
            GetComponent<ITarget>(), targeting.TargetsRoleMask, Object().Position(), kSight);
        if (targets.empty()) return;
        target_ = targets.front();
        target_->EventDeath().Add<&SniperAttackModFSM::OnTargetDeath>(this);
    }
    isFinished_ = false;
    StartRoutine(Attack());
}

Routine SniperAttackModFSM::Attack() {
    if (animator_) animator_->SetTrigger(ANIMATOR_AIM);
    tween::Kill(&Object());
    tween::Rotate(Object(), ToEuler(LookRotation(target_->Position() - Object().Position())), kTurnTime);
    co_await Seconds(kDelay);
    if (target_ && !OwnerDied() && !PlayerStatsHandler::instance->Dead()) co_await Shoot();
    Finish();
}

Routine SniperAttackModFSM::Shoot() {
    target_->GetHit(HitType::Instant, this, attackDamage, Object().Forward() * kPush);
    if (shootEffect) shootEffect->Play();
    if (animator_) animator_->SetTrigger(ANIMATOR_SHOOT);
    AudioManager::PlayWithVolume(AudioPlace::Shoot_Rifle, Object().Position(), Random::Range(0.2f, 0.3f));
    co_await Seconds(kDelay);
}

void SniperAttackModFSM::Finish() {
    if (animator_) animator_->SetTrigger(ANIMATOR_NOAIM);
    isFinished_ = true;
}

void SniperAttackModFSM::OnTargetDeath(Component*, IHittable*, float, Vec3) {
    if (target_) target_->EventDeath().Remove<&SniperAttackModFSM::OnTargetDeath>(this);
    target_ = nullptr;
    StopAllRoutines();
    Finish();
}

}  // namespace game
