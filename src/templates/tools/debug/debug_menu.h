#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

struct SharedScreens;

// The menu for whoever builds the game, over everything else; in a player's game it is off.
void AddDebugMenu(SharedScreens& screens);
// For a range, which has no menu: the key that ends the visit.
void AddWayBack(Scene& range);

}  // namespace game
