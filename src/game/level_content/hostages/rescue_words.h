#pragma once
#include <string>

namespace game {

// The text at the end of a contract with hostages: that they are rescued, or how many of them.
std::string RescueWords();

}  // namespace game
