#pragma once

#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

class MenuEventHeader;
struct SharedScreens;

// The windows of the tower event and what runs them.
void AddTowerScreens(SharedScreens& screens);
// At the top of the main menu, in the hub.
MenuEventHeader& AddTowerHeader(RectTransform& column);

}  // namespace game
