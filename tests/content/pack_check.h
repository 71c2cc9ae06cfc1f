#pragma once
#include <string>
#include <vector>

#include "game/road/progression/core_loop_pack.h"

namespace game {

// What is wrong with a road of packs that could be read, each fault with its place and what was expected.
std::vector<std::string> FaultsOf(const CoreLoopPack& road);

}  // namespace game
