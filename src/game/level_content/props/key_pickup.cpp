#include "game/level_content/props/key_pickup.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/character/key_on_character.h"
#include "game/core/sound/audio_manager.h"
#include "game/level_content/props/carry_position.h"

namespace game {

void KeyPickup::OnStarted() {
    ang_ = ToEuler(Object().Rotation()).y;
    if (keyGlow) keyGlow->Play();
}

void KeyPickup::OnEnabled() { Listen<&KeyPickup::OnTaken>(KeyOnCharacter::EventKeyPickUp); }

void KeyPickup::OnFrame() {
    ang_ = std::fmod(ang_ + rotationSpeed * Time::Delta(), 360.0f);
    const Vec3 angles = ToEuler(Object().Rotation());
    Object().SetRotation(isSwitchRotation_ ? AngleAxis(ang_, kRight) : FromEuler(SetY(angles, ang_)));
    seen_ = keyTransform->WorldPose();
}

void KeyPickup::OnTriggerEnter(Collider& other) {
    auto* hero = other.GetComponent<KeyOnCharacter>();
    if (hero && !isSwitchRotation_) hero->TakeKey(Object());
}

// The hero has the key already, so its effects play where it was before: on the floor, or at a fallen guard.
void KeyPickup::OnTaken(SceneObject& key) {
    if (&key != &Object()) return;
    AudioManager::PlayAtPosition(AudioPlace::Key_Pickup, seen_.position);
    if (pickupAnim) {
        pickupAnim->Object().SetParent(nullptr);
        pickupAnim->Object().SetPosition(seen_.position);
        pickupAnim->Play();
    }
    if (keyGlow) keyGlow->Object().SetActive(false);
    isSwitchRotation_ = true;
    ang_ = 0;
    Object().SetRotation(FromEuler(SetY(ToEuler(Object().Rotation()), 0)));
    keyTransform->SetPose(keyPickUpTransform->WorldPose());
    FlyToHim(*keyTransform, seen_);
}

}  // namespace game
