#pragma once
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

// An enemy who investigates noises, hits and corpses.
class HearingEnemyFSM : public EnemyFSM {
public:
    // NoiseTransmitter calls this for every noise of the level; the enemy decides whether it reached him.
    void Hear(Vec3 position, IHittable* source);
    virtual void HearGuaranteed(Vec3 position);  // heard at any distance, also during an attack
    void SetChasingTargets();                    // once alarmed, the enemy chases the nearest target forever
    void SpeedUp(float multiplier);

    void OnStarted() override;

protected:
    void StopHearing() override;
    void Cycle(float delta) override;
    virtual void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

// The ordinary guard: shoots while he sees a target, then goes to where the hero is at that moment. Blasts
// send only this class and its subclasses to look; a camera also sends a few others near it
// (level_content/devices/alert_camera.cpp).
class JohnnyFSM : public HearingEnemyFSM {
protected:
    void Cycle(float delta) override;
};

}  // namespace game
