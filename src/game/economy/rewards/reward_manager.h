#pragma once
#include <functional>
#include <vector>

#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"
#include "game/economy/rewards/presentation_list.h"

namespace game {

// The source of what is picked up in a level. It comes in showers, and each write holds the game up until the
// disk is done: the level's end writes it, or the next level's begin.
inline constexpr const char* kLevelMoney = "inlevel_money";

// The one gate through which rewards are granted, and the one runner of their presentation. The two are
// apart: most rewards are the player's before a screen shows them.
class RewardManager {
public:
    // Whoever owns a kind of item gives it here: the wallet, the heroes, the packs.
    static inline Event<const Reward&> EventRewardReceived;
    // Counters, flying icons, the new hero's screen. Each is played to its end, in the order of adding, and
    // ends at once when the item is none of its business.
    static inline PresentationList EventRewardItemVisualised;

    // Grants the reward unless it was granted in this run of the game already.
    static void ApplyReward(const RewardPtr& reward);
    static void ApplyRewards(const std::vector<RewardPtr>& rewards);
    static void ApplyFreeRewards(const std::vector<RewardPtr>& rewards);  // skips empty places

    // Plays the presentation of one item, whose icons start at the given point of the canvas.
    static Routine ShowRewardItemRoutine(RewardItem item, Vec3 rewardInitialPosition, CurrencyFlight flight);
};

}  // namespace game
