#pragma once
#include <functional>

namespace game {

// What follows the last level of a contract: the tutorial's own end, or the boss's chests and then the next
// contracts. Booking gives the player all that is his, and belongs into the moment that saves the contract as
// won. Showing comes when there is time for it, and calls back when the player goes on; at once where the
// scene has none of these screens.
void BookContractRewards();
void ShowContractRewards(std::function<void()> onClosed);

}  // namespace game
