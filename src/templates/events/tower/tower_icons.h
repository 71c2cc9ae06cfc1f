#pragma once
#include <string_view>

namespace game {

// The icon of the tower event: its storm tower. Registered with the first call.
std::string_view TowerIcon();

}  // namespace game
