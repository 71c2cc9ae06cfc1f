#include "game/economy/rewards/reward_manager.h"

#include <unordered_set>

#include "engine/store/key_value_store.h"

namespace game {
namespace {
// Kept while the game runs, so that no later reward gets the address of one of these.
std::unordered_set<RewardPtr>& AppliedRewards() {
    static std::unordered_set<RewardPtr> rewards;
    return rewards;
}
}  // namespace

void RewardManager::ApplyReward(const RewardPtr& reward) {
    // Noted before the event is raised, so that the reward is not granted again even if a listener fails.
    if (!AppliedRewards().insert(reward).second) return;
    const RewardPtr competitor = reward->competitorReward.lock();
    if (competitor && AppliedRewards().contains(competitor)) Reward::Reduce(*reward, *competitor);
    EventRewardReceived(*reward);
    // What was won or paid for stays the player's, whatever happens to the game now.
    if (reward->source != kLevelMoney) KeyValueStore::Shared().Flush();
}

void RewardManager::ApplyRewards(const std::vector<RewardPtr>& rewards) {
    for (const RewardPtr& reward : rewards) ApplyReward(reward);
}

void RewardManager::ApplyFreeRewards(const std::vector<RewardPtr>& rewards) {
    for (const RewardPtr& reward : rewards)
        if (reward && reward->isFree) ApplyReward(reward);
}

Routine RewardManager::ShowRewardItemRoutine(RewardItem item, Vec3 rewardInitialPosition,
                                             CurrencyFlight flight) {
    return EventRewardItemVisualised.Play(item, rewardInitialPosition, std::move(flight));
}

}  // namespace game
