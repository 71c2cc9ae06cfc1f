#pragma once
#include <string>
#include <vector>

namespace game {

class EconomyAssets;

// What is wrong with the settings of heroes and rewards, each with its file, the place in it and what was
// expected there. Every rule guards against something that a player would notice.
std::vector<std::string> FindMistakes(EconomyAssets& assets);

}  // namespace game
