#pragma once

#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

class MenuEventHeader;
struct SharedScreens;

// The windows of the tower event, and the components that run them.
void AddTowerScreens(SharedScreens& screens);
// The header at the top of the main menu, while the player is in the hub.
MenuEventHeader& AddTowerHeader(RectTransform& column);

}  // namespace game
