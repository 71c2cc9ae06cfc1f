#pragma once
#include <functional>
#include <vector>

#include "game/base/singletons.h"

namespace engine {
struct Template;
}

namespace game {

class HostageAI;

// Brings those who followed the hero out of the last level up with him. It stands at the start elevator.
class HostageElevatorSpawner final : public SingletonMono<HostageElevatorSpawner> {
public:
    const Template* hostagePrefab = nullptr;  // a HostageAI that has arrived
    std::function<Pose(int)> spawnPlacement;  // in the cabin, by number
    std::function<void(SceneObject&)> raise;  // lets him ride up with it

    std::vector<HostageAI*> SpawnHostages(int amount);
    HostageAI& SpawnHostage(int index);
};

}  // namespace game
