#pragma once
#include "engine/core/interface_ref.h"
#include "engine/scene/component.h"
#include "game/core/play/power.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/targets.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// A plate in the floor that charges, is live for a while and rests, over and over. While it is live, it
// shocks units on it whose role is in `targetsMask`.
class ElectricFloorTrap final : public Component, public IPowered, public IJammerable {
public:
    static constexpr float kChargeTime = 1.5f;  // seconds of warning before it is live

    float damageAmount = 1.5f;
    float damageImpulse = 0.5f;           // of the push, metres a second along the trap's forward axis
    float delayBetweenDamages = 0.5f;     // seconds
    float delayBeforeFirstStart = 0;      // seconds
    float activeTime = 4, sleepTime = 3;  // seconds
    bool canEnableAlarm = false;
    UnitRole targetsMask = TargetMasks::Allies;
    Ref<ParticleSystem> trapLoopParticles, trapEndParticles, hitParticles;
    AudioPlace electrocuteSound = AudioPlace::MP5_Electrify;

    void PowerOn() override;
    void PowerOff() override;
    void JamOn() override;
    void JamOff() override;
    JammerableType GetJammerableType() const override { return JammerableType::FloorTrap; }
    bool IsLive() const;  // whether the plate hurts now

    void OnStarted() override;
    void OnTriggerEnter(Collider& other) override { OnColliderDetect(other); }
    void OnTriggerStay(Collider& other) override { OnColliderDetect(other); }

private:
    Routine Cycle(float delay);
    Routine ResetDamage();
    Routine Alarm();
    void OnColliderDetect(Collider& other);
    bool IsTargetToHit(ITarget& target);
    void Rest();

    Ref<Collider> damageCollider_;
    InterfaceRef<ITarget> lastTarget_;
    UnitRole lastRole_ = UnitRole::None;
    bool isPowered_ = true, canMakeDamage_ = true, canAlert_ = true;
};

}  // namespace game
