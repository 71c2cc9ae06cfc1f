#include "game/level_content/pickups/collectable_item.h"

#include "engine/physics/physics.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/core/sound/audio_manager.h"
#include "game/level/flow/reward_adder.h"
#include "game/player/character/character.h"

namespace game {
namespace {
constexpr float kSightHeight = 0.25f;  // metres
constexpr LayerMask kSightBlockers = MaskOf(8, 12);
constexpr Vec3 kHeroMiddle = kUp * 0.6f;  // where it flies to, above his feet
constexpr float kHop = 3.5f;              // units a second upwards
constexpr float kFall = 15;               // units a second, each second
}  // namespace

void CollectableItem::OnFrame() {
    Object().SetRotation(Yaw(rotationSpeed * Time::Delta()) * Object().Rotation());
    if (!Character::instance) return;
    switch (collectType) {
        case CollectType::collectable:
            return Wait();
        case CollectType::flying:
            return Fly();
    }
    throw OutOfRangeError("collectType");
}

void CollectableItem::Wait() {
    waited_ = std::min(waited_ + Time::Delta(), collectEnableDelay);
    if (waited_ < collectEnableDelay) return;
    const Vec3 from = SetY(Object().Position(), kSightHeight);
    const Vec3 way = SetY(Character::instance->Object().Position(), kSightHeight) - from;
    const float distance = glm::length(way);
    if (distance < collectRange && !Physics::Current().Raycast(from, way, distance, kSightBlockers))
        SetFlying();
}

void CollectableItem::SetFlying() {
    collectType = CollectType::flying;
    velocity_ = kUp * kHop;
}

void CollectableItem::Fly() {
    const float delta = Time::Delta();
    dropped_ += delta;
    if (dropped_ <= dropTime) {
        velocity_ -= kUp * (kFall * delta);
        const Vec3 next = Object().Position() + velocity_ * delta;
        return Object().SetPosition(SetY(next, std::max(next.y, 0.0f)));
    }
    const Vec3 away = Object().Position() - (Character::instance->Object().Position() + kHeroMiddle);
    velocity_ = (velocity_ - Normalized(away) * acc) * airFriction;
    Object().SetPosition(Object().Position() + (velocity_ - away * fakeSpeed) * delta);
    if (glm::length(away) < pickRange) Collect();
}

void CollectableItem::Collect() {
    AudioManager::PlayAtPosition(audioPlace, Object().Position());
    if (particlesType != PSType::Key && amount > 0 && RewardAdder::instance)
        RewardAdder::instance->AddGoldMultiplied({rewardType, amount}, "inlevel_money");
    PSPool::Play(particlesType, Object().Position(), Object().Rotation());
    SetEnabled(false);
    engine::Destroy(Object());
}

}  // namespace game
