#pragma once
#include "game/enemies/brain/hearing_enemy.h"

namespace game {

class WalkingBossAttackModFSM;
class WalkingBossDamagePhaseModFSM;

// A boss who keeps his distance from the target while he shoots. A blow knocks him back; a shot from afar
// makes him come.
class WalkingBossFSM : public HearingEnemyFSM {
public:
    void GoToHearMode();  // sends the boss to where the hero is now

    void Stun(HitType type, Vec3 direction) override;
    void Unstun() override;

    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;
    void ShowHealth() const;

    Ref<WalkingBossAttackModFSM> bossAttackMod_;

private:
    Ref<WalkingBossDamagePhaseModFSM> damagePhase_;
};

class MiniBossFSM final : public WalkingBossFSM {};
class RobotBossFsm : public WalkingBossFSM {
public:
    bool CanPlayDeathSound() const override { return false; }  // the sound is a man's cry
};

}  // namespace game
