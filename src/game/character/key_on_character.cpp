#include "game/character/key_on_character.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"

namespace game {
namespace {
constexpr float kSightHeight = 0.5f;  // metres above the hero's feet
constexpr float kKeyGap = 0.25f;      // metres between the keys that the hero carries
constexpr float kShrinkTime = 0.25f;  // seconds in which a taken key shrinks to locScale
}  // namespace

void KeyOnCharacter::OnStarted() {
    for (KeyDoor* door : Find<KeyDoor>()) doors_.push_back(door);
}

void KeyOnCharacter::OnFrame() {
    if (!HasKey()) return;
    bool used = false;
    for (const Ref<KeyDoor>& door : doors_) {
        if (!door || !CanOpen(*door)) continue;
        door->Open();
        used = true;
    }
    if (!used || keys_.empty()) return;
    if (keys_.back()) keys_.back()->SetActive(false);
    keys_.pop_back();
}

bool KeyOnCharacter::CanOpen(const KeyDoor& door) const {
    const Vec3 from = Object().Position(), way = door.Object().Position() - from;
    const float distance = glm::length(way);
    return !door.Opened() && distance < door.openDistance &&
           !Physics::Current().Raycast(IncY(from, kSightHeight), SetY(way, 0), distance, wallsMask);
}

void KeyOnCharacter::TakeKey(SceneObject& key) {
    if (Collider* collider = key.GetComponent<Collider>()) collider->SetEnabled(false);
    key.SetParent(PlayerStatsHandler::instance->aboveHim.Get());
    key.SetLocalPosition(locPos + kUp * (kKeyGap * static_cast<float>(keys_.size())));
    key.SetLocalRotation(FromEuler(locAng));
    tween::Scale(key, locScale, kShrinkTime).SetEase(Ease::InOutSine);
    keys_.push_back(&key);
    EventKeyPickUp(key);
}

}  // namespace game
