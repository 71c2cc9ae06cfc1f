#pragma once
#include "game/base/game.h"
#include "game/modes/frozen/robots_collection.h"

namespace game {

// The robots that guard the locks, and the locks' colours on doors and reels.
const RobotsCollection& Robots();
Color ColorOfLock(LockColorType color);

}  // namespace game
