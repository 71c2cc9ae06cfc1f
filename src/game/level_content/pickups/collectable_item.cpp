#include "game/level_content/pickups/collectable_item.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
constexpr float kSightHeight = 0.25f;  // metres
constexpr LayerMask kSightBlockers = MaskOf(8, 12);
constexpr Vec3 kHeroMiddle = kUp * 0.6f;  // above the hero's feet; items fly to there
}  // namespace

void CollectableItem::OnCreated() {
    body_ = GetComponent<Rigidbody>();
    if (body_ && collectType == CollectType::collectable) body_->SetKinematic(true);
}

void CollectableItem::OnFrame() {
    Object().SetRotation(Yaw(rotationSpeed * Time::Delta()) * Object().Rotation());
    if (!Character::instance || Time::Delta() == 0) return;  // in a pause the item would gather speed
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
    const Vec3 way = SetY(HeroPlace(), kSightHeight) - from;
    const float distance = glm::length(way);
    if (distance < collectRange && !Physics::Current().Raycast(from, way, distance, kSightBlockers))
        SetFlying();
}

void CollectableItem::SetFlying() {
    collectType = CollectType::flying;
    if (body_) body_->SetKinematic(false);
}

void CollectableItem::Fly() {
    const float delta = Time::Delta();
    dropped_ += delta;
    if (dropped_ <= dropTime) return;
    if (!std::exchange(homing_, true)) TakeOff();
    const Vec3 away = Object().Position() - (HeroPlace() + kHeroMiddle);
    velocity_ = (velocity_ - Normalized(away) * acc) * airFriction;
    Object().SetPosition(Object().Position() + (velocity_ - away * fakeSpeed) * delta);
    if (glm::length(away) < pickRange) Collect();
}

// From here on the item moves without physics, through whatever is in its way.
void CollectableItem::TakeOff() {
    if (!body_) return;
    velocity_ = body_->Velocity();
    body_->SetKinematic(true);
    for (Collider* collider : Object().GetComponents<Collider>())
        if (!collider->IsTrigger()) collider->SetEnabled(false);
}

void CollectableItem::OnTriggerEnter(Collider& other) {
    if (collectType == CollectType::flying && dropped_ > 0.5f * dropTime && other.GetComponent<Character>())
        Collect();
}

void CollectableItem::Book() {
    const int booked = std::exchange(amount, 0);
    if (particlesType != PSType::Key && booked > 0) EventCollected(rewardType, booked);
}

void CollectableItem::Collect() {
    if (std::exchange(collected_, true)) return;
    AudioManager::PlayAtPosition(audioPlace, Object().Position());
    Book();
    const SceneObject& pivot = effectPivot ? *effectPivot : Object();
    PSPool::Play(particlesType, pivot.Position(), pivot.Rotation());
    SetEnabled(false);
    engine::Destroy(Object());
}

}  // namespace game
