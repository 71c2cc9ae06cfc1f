#pragma once
#include <string>

namespace game {

// What a contract says that ends with hostages: that they are rescued, or how many of them.
std::string RescueWords();

}  // namespace game
