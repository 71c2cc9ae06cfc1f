#pragma once
#include "game/screens/rewards/reward_item_builder.h"

namespace game {

// The cards for all kinds of rewards, shared by several screens.
UIRewardItemBuilder RewardCards();
// For a reward's additional tokens, which come in place of a hero.
const Template& BonusTokensCard();

}  // namespace game
