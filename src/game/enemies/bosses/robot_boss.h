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

// The animations that RobotAttackFSM and the death of a robot need.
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
    const char* death_ = "";  // the animator's state of the robot's death
};

// The red robot does not stagger when a hit during its grenade attack takes more health than it leaves.
class RedRobotBossFsm final : public RobotBossFsm {
protected:
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;
};

// A robot explodes, falls over and explodes again.
class DeathBehaviourRobot final : public IDeathBehaviour {
public:
    Ref<RobotBossFsm> robot;
    const Template* deathFx = nullptr;
    const Template* destroyFx = nullptr;
    AudioPlace deathAudio = AudioPlace::Explosion, destroyAudio = AudioPlace::Explosion;

    Routine DieRoutine() override;
};

}  // namespace game
