#pragma once
#include <optional>

#include "game/base/game.h"

namespace game {

// Where one has to go in a level with zombies: to a cure, with it to who is ill, else to whoever attacks.
// None in other levels, and once the way out is open.
std::optional<Vec3> ZombieGoal();

}  // namespace game
