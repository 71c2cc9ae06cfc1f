#include "game/enemies/kinds/zombies.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/modules/zombie_attack.h"

namespace game {

void ZombieBaseFSM::OnCreated() {
    HearingEnemyFSM::OnCreated();
    buffHost_ = GetComponent<EnemyBuffHost>();
    // Not in OnStarted, as some zombies are killed before their first tick.
    damageable_->EventDeath.Add<&ZombieBaseFSM::OnZombieDeath>(this);
}

void ZombieBaseFSM::OnStarted() {
    HearingEnemyFSM::OnStarted();
    if (zombieFx) zombieFx->Play();
    if (ZombieAttackModFSM* attack = GetComponent<ZombieAttackModFSM>())
        attack->EventAttacked.Add<&ZombieBaseFSM::OnAttacked>(this);
}

void ZombieBaseFSM::OnZombieDeath(Component*, IHittable*, float, Vec3) {
    AudioManager::PlayAtPosition(AudioPlace::Zombie_Death, Position());
}
void ZombieBaseFSM::OnAttacked(Vec3 position) {
    AudioManager::PlayAtPosition(AudioPlace::Zombie_Attack, position);
}

void ZombieBaseFSM::Moan() {
    if (moan_ && moan_->IsPlaying() && moan_->MyPlace() == AudioPlace::Zombie_Idle) return;
    moan_ = AudioManager::PlayAtPosition(AudioPlace::Zombie_Idle, Position());
}

void ZombieBaseFSM::Cycle(float delta) {
    if (stunned_) return;
    if (!IsCurrent(attackMod_.Get())) {
        HearingEnemyFSM::Cycle(delta);
    } else if (targeting_->HasTarget()) {
        attackMod_->Act(delta);
    } else {
        NoTargetAttackUpdate();
        Moan();
    }
}

void ZombieBaseFSM::Stun(HitType type, Vec3 direction) {
    if (stunned_ || !damageable_->CanBeHit(type, direction)) return;
    HearingEnemyFSM::Stun(type, direction);
    stun_.Stop();  // the routine of an earlier stun would end this one too soon
    stun_ = StartRoutine(EndStun());
}

Routine ZombieBaseFSM::EndStun() {
    co_await Seconds(stunDuration);
    co_await Until([this] { return !buffHost_ || !buffHost_->ContainsBuff(kFreezeBuff); });
    Unstun();
}

// --- against the hero

void ZombieFSM::OnStarted() {
    ZombieBaseFSM::OnStarted();
    if (ZombieTargeting* eyes = GetComponent<ZombieTargeting>()) eyes->SetNearestTarget();
}

void ZombieFSM::NoTargetAttackUpdate() { LookForHero(); }

// --- for the hero

void MyZombieFSM::OnStarted() {
    constexpr float kLooksRoundAfter = 0.1f;  // seconds
    ZombieBaseFSM::OnStarted();
    targeting_->TargetsRoleMask = newTargetingMask;
    if (ragdoll_) ragdoll_->SetBodyUndetectable();
    agent_ = GetComponent<NavigationAgent>();
    SingletonTimer::AddTimer(kLooksRoundAfter, this, [this] {
        if (!Died()) SwitchCurrent(hearMod_.Get());
    });
}

void MyZombieFSM::Cycle(float delta) {
    if (stunned_) return;
    if (IsCurrent(attackMod_.Get()))
        Attack(delta);
    else if (IsCurrent(hearMod_.Get()))
        Search(delta);
}

void MyZombieFSM::Attack(float delta) {
    if (!targeting_->HasTarget()) return Moan();
    attackMod_->Act(delta);
    const ITarget* target = targeting_->GetTarget();
    if (target && TargetExtensions::DistanceTo(*target, Position()) > farOff &&
        agent_->Status() != PathStatus::Complete)
        SwitchCurrent(hearMod_.Get());
}

void MyZombieFSM::Search(float delta) {
    if (const ITarget* target = targeting_->GetTarget()) {
        agent_->SetEnabled(true);
        if (agent_->CalculatePath(target->Position()).status == PathStatus::Complete)
            return SwitchCurrent(attackMod_.Get());
        targeting_->ClearTarget();
    }
    hearMod_->Act(delta);
}

}  // namespace game
