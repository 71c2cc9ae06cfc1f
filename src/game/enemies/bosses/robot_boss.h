#pragma once
#include "engine/core/event.h"
#include "game/core/sound/audio_places.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/walking_boss.h"

namespace engine {
class Animator;
struct Template;
}  // namespace engine

namespace game {

class RedGrenadeBossAttackFSM;

// What a robot's body can do besides what all can.
class RobotAnimation final : public Component {
public:
    Event<> OnAnimationDeathComplete;

    void ExplodeAnimation();
    void DashAnimation();
    void ResetAttackAnimation();
    void PlayDeath();
    bool IsAnimatorEnabled() const;

    void OnCreated() override;
    void OnFrame() override;

private:
    void ChooseFall();

    Ref<Animator> animator_;
    bool dying_ = false;
    const char* death_ = "";  // the state in which he dies
};

// The red one does not stagger any more once a blow has ended him in his last attack.
class RedRobotBossFsm final : public RobotBossFsm {
protected:
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;
};

// A robot burns, breaks down and flies to pieces.
class DeathBehaviourRobot final : public IDeathBehaviour {
public:
    Ref<RobotBossFsm> robot;
    const Template* deathFx = nullptr;
    const Template* destroyFx = nullptr;
    AudioPlace deathAudio = AudioPlace::Explosion, destroyAudio = AudioPlace::Explosion;

    Routine DieRoutine() override;
};

}  // namespace game
