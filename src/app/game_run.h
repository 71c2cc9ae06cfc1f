#pragma once
#include "app/run_options.h"

namespace game {

// Plays the game as the options say, until its window is closed, its ticks are played, or an error stops it.
// Returns what the program exits with: 0, or 1 when an error was logged.
int RunGame(const RunOptions& options);

}  // namespace game
