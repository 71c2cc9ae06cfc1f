#pragma once
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

// An enemy who looks into noises, hits and corpses.
class HearingEnemyFSM : public EnemyFSM {
public:
    // The noise bus calls this for every noise of the level; he decides whether it reached him.
    void Hear(Vec3 position, IHittable* source);
    virtual void HearGuaranteed(Vec3 position);  // however far, and also in the middle of an attack
    void SetChasingTargets();                    // from now on he goes after the nearest target without end
    void SpeedUp(float multiplier);

    void OnStarted() override;

protected:
    void StopHearing() override;
    void Cycle(float delta) override;
    virtual void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

// The ordinary guard: shoots while he sees somebody, then goes to where the hero was last. Blasts alarm him
// and his subclasses alone, cameras a few others besides (level_content/devices/alert_camera.cpp).
class JohnnyFSM : public HearingEnemyFSM {
protected:
    void Cycle(float delta) override;
};

}  // namespace game
