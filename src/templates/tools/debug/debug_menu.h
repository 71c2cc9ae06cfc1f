#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

struct SharedScreens;

// The developers' menu, which lies over everything else; it is off in a player's game.
void AddDebugMenu(SharedScreens& screens);
// For test ranges, which have no menu: the button that leaves the range.
void AddWayBack(Scene& range);

}  // namespace game
