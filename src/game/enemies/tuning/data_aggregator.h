#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Base of the classes that lead an enemy or a turret. When the object starts, gives the IDataUsers on it
// their numbers.
class DataAggregator : public Component {
public:
    std::string id;  // such as "enemy_johnny"

    void OnStarted() override;  // overrides must call this one first

    // May be called again at any time, for instance after a change of the difficulty.
    void SetupAllDataUsers();
};

}  // namespace game
