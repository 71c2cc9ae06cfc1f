#pragma once
#include <string>
#include <vector>

namespace game {

class EconomyAssets;

// What is wrong with the settings of heroes and rewards: for each mistake its place, and what was expected
// there. Nearly every rule guards against something that a player would notice.
std::vector<std::string> FindMistakes(EconomyAssets& assets);

}  // namespace game
