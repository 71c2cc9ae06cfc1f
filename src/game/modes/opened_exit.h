#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

// For modes in which the exit opens only after a goal is reached: puts a marker on the exit, and shows a
// banner.
Routine AnnounceOpenedExit();

}  // namespace game
