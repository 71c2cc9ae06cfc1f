#pragma once
#include <string>
#include <vector>

#include "engine/math/math.h"
#include "game/level/layout/level_layout.h"

namespace game {

// What is wrong with the places of the furniture, in a level that was just built in the running world.
// `freeStrips` are the parts of the floor before the lifts where nothing may stand.
std::vector<std::string> FurnitureFaults(const LevelLayout& layout, const std::vector<Bounds>& freeStrips);

}  // namespace game
