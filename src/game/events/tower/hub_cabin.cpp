#include "game/events/tower/hub_cabin.h"

#include "engine/render/directional_light.h"
#include "engine/render/render_settings.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/character.h"
#include "game/character/skin_host.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/audio_places.h"
#include "game/level/layout/location_manager.h"
#include "game/level_content/props/digits_setter.h"

namespace game::tower {
namespace {
constexpr float kHeightOverFloor = 0.71f;
constexpr float kDoorTime = 0.8f, kRideTime = 1;  // seconds
constexpr Vec3 kLight{65, -20, 75};               // degrees
constexpr float kFogStart = 100, kFogEnd = 170;
}  // namespace

void ElevatorController::OnCreated() {
    for (const Ref<SceneObject>& door : {leftDoor, rightDoor}) {
        const Vec3 size = door->LocalScale();
        door->SetLocalScale({0, size.y, size.z});
    }
    StartRoutine(TurnCharacter());
}

Routine ElevatorController::TurnCharacter() {
    co_await Until([] { return static_cast<bool>(Character::instance); });
    co_await NextTick();
    if (!character) co_return;
    character->SetRotation(Yaw(180));
    // The cabin's roof and doors are right before the hero, who would otherwise be drawn through them.
    Character::instance->SkinHost().ShowThroughWalls(false);
}

void ElevatorController::SetParent(SceneObject& rider) { rider.SetParent(characterParent.Get(), false); }

// The tower may have been replaced by a lower one, so the index is brought into range.
Vec3 ElevatorController::LevelPoint(int levelIndex) const {
    const int highest = static_cast<int>(levelPoints_.size()) - 1;
    return levelPoints_.at(static_cast<size_t>(std::clamp(levelIndex, 0, highest)));
}

void ElevatorController::SetPosition(int levelIndex) {
    Vec3 place = Object().Position();
    place.y = LevelPoint(levelIndex).y + kHeightOverFloor;
    Object().SetPosition(place);
    digitsSetter->SetNumber(levelIndex + 1);
}

void ElevatorController::Move(int levelIndex, std::function<void()> onMoveEnd) {
    moveEndAction_ = std::move(onMoveEnd);
    StartRoutine(MoveCoroutine(levelIndex));
}

void ElevatorController::MoveDoors(float scale) {
    for (const Ref<SceneObject>& door : {leftDoor, rightDoor})
        tween::Scale(*door, tween::Axis::X, scale, kDoorTime);
}

Routine ElevatorController::MoveCoroutine(int levelIndex) {
    MoveDoors(1);
    AudioManager::PlayAtPosition(AudioPlace::Elevator_Close, Object().Position());
    co_await Seconds(1);
    tween::Move(Object(), tween::Axis::Y, LevelPoint(levelIndex).y + kHeightOverFloor, kRideTime)
        .SetEase(Ease::InOutQuad);
    co_await Seconds(kRideTime / 2);
    if (moveEndAction_) moveEndAction_();
    co_await Seconds(0.4f);
    MoveDoors(0);
    digitsSetter->SetNumber(levelIndex + 1);
    if (character) character->SetLocalPosition({0, characterPosY, 0});
    AudioManager::PlayAtPosition(AudioPlace::Elevator_Open, Object().Position());
    co_await Seconds(0.7f);
}

void LightController::OnCreated() { StartRoutine(LightUp()); }

Routine LightController::LightUp() {
    co_await Until([] { return static_cast<bool>(LocationManager::instance); });
    light->Object().SetRotation(FromEuler(kLight));
    RenderSettings& air = RenderSettings::Current();
    air.fogColor = fogColor;
    air.fogStart = kFogStart;
    air.fogEnd = kFogEnd;
}

}  // namespace game::tower
