#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/effects/ps_pool.h"
#include "game/core/sound/audio_places.h"
#include "game/core/types/reward_type.h"
#include "game/enemies/body/coin_spray.h"

namespace engine {
class Rigidbody;
}

namespace game {

// Something to pick up. Thrown, it flies to the hero; lying, it waits until he comes near and sees it.
class CollectableItem final : public Component, public ILootItem {
public:
    enum class CollectType { collectable = 0, flying = 1 };
    // It is the hero's now; whoever keeps the level's money books it.
    static inline Event<RewardType, int> EventCollected;

    CollectType collectType = CollectType::flying;
    PSType particlesType = PSType::Money;  // played when it is collected; a Key earns nothing
    RewardType rewardType = RewardType::Money;
    int amount = 0;
    AudioPlace audioPlace = AudioPlace::Money_Pickup;
    float rotationSpeed = 120;     // degrees a second
    float dropTime = 0.25f;        // seconds it falls before it flies
    float acc = 1.2f;              // units a second that it gains towards the hero in each tick
    float airFriction = 0.93f;     // factor on its velocity in each tick
    float fakeSpeed = 4;           // share of the way that it makes good each second besides
    float pickRange = 0.5f;        // metres; nearer than that it is his
    float collectRange = 2.2f;     // metres at which a lying one wakes
    float collectEnableDelay = 0;  // seconds before it may wake
    Ref<SceneObject> effectPivot;  // where its effect plays; none: on the spot

    void SetFlying();
    void Collect();  // once
    void Book();     // it is his now, though he does not have it yet
    void MakeWorthless() override { amount = 0; }

    void OnCreated() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void Wait();
    void Fly();
    void TakeOff();

    Ref<Rigidbody> body_;  // lets it fall; may be none
    float waited_ = 0;
    float dropped_ = 0;
    bool homing_ = false;
    bool collected_ = false;
    Vec3 velocity_{0};
};

}  // namespace game
