#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

// For modes whose exit opens late: a marker leads there, and a banner tells it.
Routine AnnounceOpenedExit();

}  // namespace game
