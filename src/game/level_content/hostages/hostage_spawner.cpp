#include "game/level_content/hostages/hostage_spawner.h"

#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/core/units/units_manager.h"
#include "game/level_content/hostages/hostage.h"

namespace game {

std::vector<HostageAI*> HostageElevatorSpawner::SpawnHostages(int amount) {
    std::vector<HostageAI*> hostages;
    for (int i = 0; i < amount; ++i) hostages.push_back(&SpawnHostage(i));
    return hostages;
}

HostageAI& HostageElevatorSpawner::SpawnHostage(int index) {
    Pose place = spawnPlacement(index);
    place.position = SetY(place.position, 0);
    SceneObject& object = Instantiate(*hostagePrefab, nullptr, place, [=, this](SceneObject& made) {
        made.SetName(hostagePrefab->name + " num " + std::to_string(index));
    });
    auto& hostage = *object.GetComponent<HostageAI>();
    hostage.SetIndex(index);
    if (raise) raise(object);
    if (UnitsManager::instance) UnitsManager::instance->AddUnit(hostage);
    return hostage;
}

}  // namespace game
