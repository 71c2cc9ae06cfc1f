#include "game/level_content/devices/electric_floor_trap.h"

#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/brain/alert_enabler.h"

namespace game {
namespace {
constexpr float kSparksHeight = 0.4f;  // metres above the feet of the unit that got the shock

void Play(const Ref<ParticleSystem>& effect) {
    if (effect) effect->Play();
}
}  // namespace

void ElectricFloorTrap::OnStarted() {
    damageCollider_ = GetComponent<BoxCollider>();
    damageCollider_->SetEnabled(false);
    StartRoutine(Cycle(delayBeforeFirstStart));
}

bool ElectricFloorTrap::IsLive() const { return damageCollider_ && damageCollider_->Enabled(); }

Routine ElectricFloorTrap::Cycle(float delay) {
    if (delay > 0) co_await Seconds(delay);
    while (true) {
        Play(trapLoopParticles);
        co_await Seconds(kChargeTime);
        damageCollider_->SetEnabled(true);
        co_await Seconds(activeTime);
        Rest();
        Play(trapEndParticles);
        co_await Seconds(sleepTime);
    }
}

void ElectricFloorTrap::Rest() {
    damageCollider_->SetEnabled(false);
    if (trapLoopParticles) trapLoopParticles->Stop();
}

// --- shocks

void ElectricFloorTrap::OnColliderDetect(Collider& other) {
    if (!Gameplay::going || !canMakeDamage_) return;
    auto* target = other.GetComponent<ITarget>();
    if (!target || !IsTargetToHit(*target)) return;
    canMakeDamage_ = false;
    if (hitParticles) {
        hitParticles->Object().SetPosition(other.Object().Position() + kUp * kSparksHeight);
        hitParticles->Play();
    }
    AudioManager::PlayAtPosition(electrocuteSound, Object().Position());
    target->GetHit(HitType::UnreflectableDirect, this, damageAmount, Object().Forward() * damageImpulse);
    StartRoutine(ResetDamage());
    if (canEnableAlarm && canAlert_) StartRoutine(Alarm());
}

// The unit that got the last shock can get the next one, too, even when it has taken on another role.
bool ElectricFloorTrap::IsTargetToHit(ITarget& target) {
    if (!UnitsManager::instance || !UnitsManager::instance->Contains(target)) return false;
    if (TargetMasks::IsInMask(target.Role(), targetsMask)) {
        lastTarget_ = &target;
        lastRole_ = target.Role();
        return true;
    }
    return lastTarget_ == &target && TargetMasks::IsInMask(lastRole_, targetsMask);
}

Routine ElectricFloorTrap::ResetDamage() {
    co_await Seconds(delayBetweenDamages);
    canMakeDamage_ = true;
}

Routine ElectricFloorTrap::Alarm() {
    if (!AlertEnabler::instance) co_return;
    canAlert_ = false;
    AlertEnabler::instance->Alert(Object().Position());
    co_await Seconds(AlertEnabler::instance->AlertTime());
    canAlert_ = true;
}

// --- its power

void ElectricFloorTrap::PowerOff() {
    isPowered_ = false;
    StopAllRoutines();
    Rest();
}

void ElectricFloorTrap::PowerOn() {
    isPowered_ = canMakeDamage_ = canAlert_ = true;
    StopAllRoutines();
    StartRoutine(Cycle(std::exchange(delayBeforeFirstStart, 0.0f)));
}

void ElectricFloorTrap::JamOff() {
    StopAllRoutines();
    Rest();
}

void ElectricFloorTrap::JamOn() {
    canMakeDamage_ = canAlert_ = true;
    if (isPowered_) StartRoutine(Cycle(0));
}

}  // namespace game
