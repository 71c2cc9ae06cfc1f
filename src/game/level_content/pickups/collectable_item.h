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

// Something to pick up, such as a coin. A flying item flies to the hero; a collectable one lies and waits
// until he comes near and sees it.
class CollectableItem final : public Component, public ILootItem {
public:
    enum class CollectType { collectable = 0, flying = 1 };
    // Raised when the hero gets an item, for the code that counts the level's money.
    static inline Event<RewardType, int> EventCollected;

    CollectType collectType = CollectType::flying;
    PSType particlesType = PSType::Money;  // played when it is collected; with Key, the item earns nothing
    RewardType rewardType = RewardType::Money;
    int amount = 0;
    AudioPlace audioPlace = AudioPlace::Money_Pickup;
    float rotationSpeed = 120;     // degrees a second
    float dropTime = 0.25f;        // seconds it falls before it flies
    float acc = 1.2f;              // metres a second that it gains towards the hero in each tick
    float airFriction = 0.93f;     // factor on its velocity in each tick
    float fakeSpeed = 4;           // further metres a second for each metre between the item and the hero
    float pickRange = 0.5f;        // metres from the hero at which he gets the item
    float collectRange = 2.2f;     // metres from the hero at which a lying item begins to fly
    float collectEnableDelay = 0;  // seconds before a lying item may begin to fly
    Ref<SceneObject> effectPivot;  // where the effect plays; null: at the item

    void SetFlying();
    void Collect();  // gives the item to the hero, only once
    void Book();     // counts the item as the hero's before it reaches him
    void MakeWorthless() override { amount = 0; }

    void OnCreated() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void Wait();
    void Fly();
    void TakeOff();

    Ref<Rigidbody> body_;  // lets the item fall; may be null
    float waited_ = 0;
    float dropped_ = 0;
    bool homing_ = false;
    bool collected_ = false;
    Vec3 velocity_{0};
};

}  // namespace game
