#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/effects/ps_pool.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/rewards/reward_type.h"

namespace engine {
class Rigidbody;
}

namespace game {

// Something to pick up. Lying, it waits until the hero comes near and sees it; then it hops up and flies to
// him.
class CollectableItem final : public Component {
public:
    enum class CollectType { collectable = 0, flying = 1 };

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

    void SetFlying();
    void Collect();

    void OnFrame() override;

private:
    void Wait();
    void Fly();

    float waited_ = 0;
    float dropped_ = 0;
    Vec3 velocity_{0};
};

}  // namespace game
