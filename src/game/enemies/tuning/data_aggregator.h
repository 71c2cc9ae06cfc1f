#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Base of the classes that lead an enemy or a turret. Gives every component on the object its numbers, when
// the object starts.
class DataAggregator : public Component {
public:
    std::string id;  // such as "enemy_johnny"

    void OnStarted() override;  // overrides must call this one first

    // May be called again at any time, for instance after a change of the difficulty.
    void SetupAllDataUsers();
};

}  // namespace game
