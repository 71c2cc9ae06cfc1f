#pragma once
#include "game/screens/rewards/reward_item_builder.h"

namespace game {

// The card of every kind of reward, for all screens that show some.
UIRewardItemBuilder RewardCards();
const Template& BonusTokensCard();  // of the tokens that come in place of a hero

}  // namespace game
