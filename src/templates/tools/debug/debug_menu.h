#pragma once
#include "game/base/game.h"

namespace game {

struct SharedScreens;

// The menu for whoever builds the game, over everything else; in a player's game it is off.
void AddDebugMenu(SharedScreens& screens);

}  // namespace game
