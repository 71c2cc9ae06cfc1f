#pragma once
#include <optional>

#include "game/base/game.h"

namespace game {

// Where the hero has to go in the frozen base before its exit opens: to hot coffee, to the blocks of ice and
// the robots in them, to the mech. None in other levels, and once all is done.
std::optional<Vec3> FrozenGoal();

}  // namespace game
