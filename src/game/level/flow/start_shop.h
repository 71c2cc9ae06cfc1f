#pragma once
#include <functional>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

// Opens the shop with which a level may begin.
void ShowStartShop();
// What follows comes when it has closed, unless the mode is gone.
void ShowStartShop(Tracked& mode, std::function<void()> then);

}  // namespace game
