#pragma once
#include <functional>

namespace game {

// What follows the last level of a contract: the tutorial's own end, or the boss's chests and then the next
// contracts. Calls back when the player goes on; at once where the scene has none of these screens.
void ShowContractRewards(std::function<void()> onClosed);

}  // namespace game
