#pragma once
#include <functional>

namespace game {

// The rewards after the last level of a contract: those of the tutorial, or the boss's chests and then the
// next contracts. `BookContractRewards` grants them; call it when the contract is saved as won.
// `ShowContractRewards` only shows their screens, and calls `onClosed` when the player goes on, or at once if
// there are no screens.
void BookContractRewards();
void ShowContractRewards(std::function<void()> onClosed);

}  // namespace game
