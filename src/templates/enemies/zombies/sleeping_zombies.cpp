#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/hazards/zombie_doors.h"
#include "game/level_content/hostages/cage_breaker.h"
#include "game/level_content/props/doors.h"
#include "templates/enemies/zombies/zombies.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/hostages/hostages.h"

// Zombies behind bars and behind doors.
namespace game {
namespace {

SceneObject& AddZombie(SceneObject& parent) {
    SceneObject& zombie = parent.AddChild(kZombie.prefab.name);
    kZombie.prefab.build(zombie);
    return zombie;
}

// Keeps the zombie in and the hero out. Shots and sight pass through.
SceneObject& AddLock(SceneObject& object) {
    constexpr float kWidth = 1.5f, kHeight = 2, kThickness = 0.1f;
    SceneObject& lock = object.AddChild("lock");
    lock.SetLayer(layers::kIgnored);
    for (const Vec3 side : {kForward, -kForward, kRight, -kRight})
        lock.AddComponent<BoxCollider>([=](BoxCollider& bars) {
            bars.SetSize(side.x == 0 ? Vec3{kWidth, kHeight, kThickness} : Vec3{kThickness, kHeight, kWidth});
            bars.SetCenter(side * (kWidth / 2) + kUp * (kHeight / 2));
        });
    lock.AddComponent<NavigationObstacle>([](NavigationObstacle& closed) {
        closed.SetSize({kWidth, kHeight, kWidth});
        closed.SetCenter(kUp * (kHeight / 2));
    });
    return lock;
}

void BuildCage(SceneObject& object, const ThingSettings&) {
    SceneObject& zombie = AddZombie(object);
    CageBreaker& bars = AddCage(object);
    object.AddComponent<ZombieCage>([&](ZombieCage& cage) {
        cage.cageBreaker = &bars;
        cage.lock = &AddLock(object);
        cage.zombieFsm = zombie.GetComponent<ZombieFSM>();
    });
}

void BuildDoor(SceneObject& object, const ThingSettings& settings) {
    BuildElectricDoor(object, settings);
    SceneObject& group = object.AddChild("zombies");
    for (const Vec3& place : settings.Points("zombies")) AddZombie(group).SetPosition(place);
    auto& activator = group.AddComponent<ZombiesActivator>();
    const auto setUp = [&](ZombieDoorBase& door) {
        door.electricDoor = object.GetComponent<ElectricDoor>();
        door.zombiesActivator = &activator;
        door.activationRange = settings.Number("range", 12);
    };
    if (settings.Flag("boss", false)) {
        object.AddComponent<ZombieDoorBoss>(setUp);
    } else {
        object.AddComponent<ZombieDoor>(setUp);
    }
}
}  // namespace

void AddSleepingZombies(ThingCatalogue& catalogue) {
    catalogue.Add("zombie_cage", BuildCage);
    catalogue.Add("zombie_door", BuildDoor);
}

}  // namespace game
