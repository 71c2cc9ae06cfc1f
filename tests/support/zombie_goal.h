#pragma once
#include <optional>

#include "game/base/game.h"

namespace game {

// Where the hero has to go in a level with zombies: to a cure, with the cure to hostages who are ill, or else
// to the nearest enemy. None in other levels, and once the exit is open.
std::optional<Vec3> ZombieGoal();

}  // namespace game
