#pragma once
#include <functional>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

// Opens the shop with which a level may begin.
void ShowStartShop();
// Calls `then` when the shop has closed, unless `mode` is destroyed before.
void ShowStartShop(Tracked& mode, std::function<void()> then);

}  // namespace game
