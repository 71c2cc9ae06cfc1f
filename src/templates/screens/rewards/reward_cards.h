#pragma once
#include "game/screens/rewards/reward_item_builder.h"

namespace game {

// The cards for all kinds of rewards, shared by all screens that show rewards.
UIRewardItemBuilder RewardCards();
// For the tokens that a player gets in place of a hero whom he already has.
const Template& BonusTokensCard();

}  // namespace game
