#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Gives every component of its object the numbers of its kind, before the object starts. Base of whatever
// leads an enemy or a turret.
class DataAggregator : public Component {
public:
    std::string id;  // such as "enemy_johnny"

    void OnStarted() override;  // who overrides it calls this one first

    // Again at any time: after a change of the difficulty, for instance.
    void SetupAllDataUsers();
};

}  // namespace game
