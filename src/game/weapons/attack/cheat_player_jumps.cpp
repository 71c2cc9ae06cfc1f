#include "game/weapons/attack/cheat_player_jumps.h"

#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/key_on_character.h"
#include "game/core/units/breakables_util.h"
#include "game/level_content/props/key_pickup.h"

namespace game {
namespace {
std::vector<Ref<KeyDoor>> doors;
std::vector<Ref<KeyPickup>> keys;  // CheatDoorOpen() removes one when it opens the door with its index
}  // namespace

void CheatPlayerJumpsUtility::Prepare() {
    const std::vector<KeyDoor*> allDoors = World::Current().FindAll<KeyDoor>();
    const std::vector<KeyPickup*> allKeys = World::Current().FindAll<KeyPickup>();
    doors.assign(allDoors.begin(), allDoors.end());
    keys.assign(allKeys.begin(), allKeys.end());
}

void CheatPlayerJumpsUtility::CheatDoorOpen(const SceneObject& hero) {
    constexpr float kOpenDoorsCheatRange = 10;  // metres
    for (size_t i = 0; i < doors.size(); ++i) {
        if (!doors[i]) continue;
        const SceneObject& door = doors[i]->Object();
        const Vec2 way = ToXZ(door.Position() - hero.Position());
        if (glm::length(way) > kOpenDoorsCheatRange || glm::dot(way, ToXZ(door.Forward())) >= 0) continue;
        doors[i]->Open();
        if (i < keys.size() && keys[i]) keys[i]->Object().SetActive(false);
    }
}

void CheatPlayerJumpsUtility::CheatBreakProps(const SceneObject& hero) {
    constexpr float kRadius = 2, kPush = 0.1f;
    BreakablesUtil::AoeBreak(hero.Position(), kRadius, MaskOf(layers::kGlass), BreakSource::FromExplosion,
                             kPush);
}

}  // namespace game
