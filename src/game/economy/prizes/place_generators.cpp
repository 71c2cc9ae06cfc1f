#include "game/economy/prizes/place_generators.h"

#include "game/base/math_ext.h"
#include "game/core/save/states_economy.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/level_progress.h"

namespace game {
namespace {
// How many levels of the running pack have the default mode, from index `first` up to, but without, `end`.
int CountDefaultLevels(int first, int end) {
    int count = 0;
    for (int level = first; level < end; ++level)
        count += LevelProgress::Get().GetLevelGameMode(level) == GameModeType::Default;
    return count;
}
}  // namespace

GeneratedRewards BossRewardGenerator::GenerateBossReward() {
    return Generate(LevelProgress::Get().CurrentPackIndex() - 1);
}

bool DeathRewardGenerator::HasReward() const {
    return CountDefaultLevels(0, LevelProgress::Get().CurrentLevelIndex()) >= phaseOneLevelsBeforeStart;
}

bool DeathRewardGenerator::IsPhaseTwo() const {
    constexpr int kShortestPackWithPhases = 5;
    const LevelProgress& progress = LevelProgress::Get();
    const int levels = progress.GetLevelsCount();
    return levels >= kShortestPackWithPhases &&
           CountDefaultLevels(progress.CurrentLevelIndex() + 1, levels) <= phaseTwoLevelsBeforeEnd;
}

DeathReward DeathRewardGenerator::GenerateReward() {
    if (!HasReward()) return {};
    const bool isPhaseTwo = IsPhaseTwo();
    return {Generate(isPhaseTwo ? 1 : 0).rewards.back(), isPhaseTwo};
}

GeneratedRewards EventChestRewardGenerator::GenerateChestReward(EventType eventType, int chestIndex) {
    GeneratedRewards generated = Generate(chestIndex);
    for (RewardPtr& reward : generated.rewards) {
        reward = EventHeroes::Get().TransferGemsIfNeeded(eventType, reward, false);
        EventHeroes::Get().SetShardsHeroType(*reward, eventType);
    }
    return generated;
}

GeneratedRewards AdChestRewardGenerator::GenerateReward() {
    GeneratedRewards generated = Generate(0);
    PrefsWrapperInt& opened = RewardGeneratorState::instance->AdChestRewardIndex;
    if (opened.Value() < firstRewardsCount) opened.SetValue(opened.Value() + 1);
    return generated;
}

RewardPack& AdChestRewardGenerator::GetRewardPack(int rewardIndex) {
    return RewardGeneratorState::instance->AdChestRewardIndex.Value() < firstRewardsCount ? firstRewards
                                                                                          : cycleRewardPack;
}

int LimitedHeroOfferRewardGenerator::AmountOf(RewardOffer::Range RewardOffer::* range) const {
    const std::vector<RewardOffer>& offers = cycleRewardPack.offers;
    return offers.empty() ? 0 : BeautifyNumber((offers.front().*range)[0]);
}

}  // namespace game
