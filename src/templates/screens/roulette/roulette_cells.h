#pragma once
#include "game/screens/rewards/reward_item_builder.h"

namespace game {

inline constexpr float kRouletteCell = 280;  // canvas units, width and height

// The prizes of the roulette, each in its frame.
UIRewardItemBuilder RouletteCells();

}  // namespace game
