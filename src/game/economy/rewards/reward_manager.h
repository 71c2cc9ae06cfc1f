#pragma once
#include <functional>
#include <vector>

#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"
#include "game/economy/rewards/presentation_list.h"

namespace game {

// The source of rewards that are picked up in a level. They come many at a time, and the game would stand
// still while each is written to disk, so they are written together when the level ends or the next one
// begins.
inline constexpr const char* kLevelMoney = "inlevel_money";

// Grants all rewards and plays their presentations. These are separate steps: most rewards belong to the
// player before a screen shows them.
class RewardManager {
public:
    // Its listeners carry the grant out: the wallet adds currencies, HeroRewardGiver unlocks heroes.
    static inline Event<const Reward&> EventRewardReceived;
    // Presentations of a granted item: flying icons, counters, the new hero's screen. Each is played to its
    // end, in the order of adding; one that doesn't present this kind of item ends at once.
    static inline PresentationList EventRewardItemVisualised;

    // Grants the reward, unless it was granted already since the game was launched.
    static void ApplyReward(const RewardPtr& reward);
    static void ApplyRewards(const std::vector<RewardPtr>& rewards);
    static void ApplyFreeRewards(const std::vector<RewardPtr>& rewards);  // skips null rewards

    // Plays the presentation of one item, whose icons start at the given point of the screen, in pixels.
    static Routine ShowRewardItemRoutine(RewardItem item, Vec3 rewardInitialPosition, CurrencyFlight flight);
};

}  // namespace game
