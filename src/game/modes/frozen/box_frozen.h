#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/targets.h"

namespace engine {
class Collider;
struct Template;
}  // namespace engine

namespace game {

class Character;
class Coffee;
class RobotBossFsm;
class SimpleDoor;

// A block of ice with a hot coffee or a robot inside. When the hero comes near, the door of its room closes
// until he has dealt with it.
class BoxFrozen final : public Component, public IHittable {
public:
    static constexpr int kOrder = 10;  // starts after the components of the coffee, which it then hides

    Event<> CoffeePicked;
    Event<> RobotDied;
    Event<BoxFrozen&> BoxAppeared;
    Event<RobotBossFsm&> BossAppeared;  // the robot has come out

    Ref<SimpleDoor> electricDoor;  // the door of the box's room
    Ref<SceneObject> hitPosition;  // the point at which the hero aims
    Ref<SceneObject> box;
    Ref<SceneObject> shards;  // pieces of the broken box
    Ref<Coffee> coffee;
    Ref<RobotBossFsm> robotBoss;  // the robot inside, instead of the coffee; may be null
    Ref<Collider> collider;
    float activationRange = 5;  // metres from the hero at which the box appears
    float hitRange = 0.5f;      // metres from the box's middle to the point at which the hero aims
    AudioPlace audioBoxAppear = AudioPlace::IceBox_Appear, audioBoxBroke = AudioPlace::IceBox_Break;
    AudioPlace audioCoffeeInside = AudioPlace::IceBox_Coffee, audioRobotInside = AudioPlace::IceBox_Robot;

    bool HasBoss() const { return hasBoss_; }
    bool IsBroken() const { return broken_; }
    // Seconds of the countdown once the robot is out, and from its end until he wakes.
    void SetActivationTime(float bossActivationTime, float bossActivationDelay);
    void AddRobot(const Template& robotPrefab);
    void ActivateBoss(bool isActive);
    float DistanceToPlayer() const;
    bool IsPlayerNear() const { return DistanceToPlayer() < activationRange; }

    DamageFunc& EventDeath() override { return eventDeath_; }
    SceneObject& HitBone() const override;
    void TakeHit(const Hit& hit) override;

    void OnCreated() override;
    void OnStarted() override;

private:
    Routine WaitForPlayer();
    Routine HideRobot();
    void OnHitBox();
    void BossAppearAnimation();
    void CoffeeAppearAnimation();
    void CompleteBoxWithRobot(Component*, IHittable*, float, Vec3) { Complete(RobotDied); }
    void CompleteBoxWithCoffee() { Complete(CoffeePicked); }
    void Complete(const Event<>& outcome);

    DamageFunc eventDeath_;
    Ref<Character> character_;
    float bossActivationTime_ = 3, bossActivationDelay_ = 0.5f;  // seconds
    bool hasBoss_ = false;
    bool broken_ = false;
};

// An area of the base that lies in the open, where the snow storm blows.
class BoxArea final : public Component {
public:
    static inline Event<> PlayerEntered;
    static inline Event<> PlayerExited;

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
};

}  // namespace game
