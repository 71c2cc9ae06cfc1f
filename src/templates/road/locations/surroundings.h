#pragma once
#include "game/base/game.h"

namespace engine {
struct Template;
}

namespace game {

// What lies around and below a level. It is placed at the height of the ground, under the
// middle of the level's near end.
const Template& OfficeSurroundings();
const Template& IceBaseSurroundings();
const Template& ShipSurroundings();

}  // namespace game
