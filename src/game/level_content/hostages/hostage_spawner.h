#pragma once
#include <functional>
#include <vector>

#include "game/base/singletons.h"

namespace engine {
struct Template;
}

namespace game {

class HostageAI;

// Creates the hostages who followed the hero out of the previous level, and lets them come up with him.
// Stands at the start elevator.
class HostageElevatorSpawner final : public SingletonMono<HostageElevatorSpawner> {
public:
    const Template* hostagePrefab = nullptr;  // a HostageAI in the state Arrived
    std::function<Pose(int)> spawnPlacement;  // places in the cabin, by the hostage's index
    std::function<void(SceneObject&)> raise;  // lets the hostage ride up with the cabin

    std::vector<HostageAI*> SpawnHostages(int amount);
    HostageAI& SpawnHostage(int index);
};

}  // namespace game
