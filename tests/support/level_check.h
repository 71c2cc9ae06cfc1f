#pragma once
#include <string>
#include <vector>

#include "game/level/layout/level_layout.h"

namespace game {

// What is wrong with a level, each fault with its file, its place and what was expected. Empty for a sound
// one. The level is built in the running world, so that what is judged is what will be played.
std::vector<std::string> FaultsOf(const LevelLayout& layout);

}  // namespace game
