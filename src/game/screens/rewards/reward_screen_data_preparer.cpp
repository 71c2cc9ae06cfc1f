#include "game/screens/rewards/reward_screen_data_preparer.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/world.h"
#include "game/screens/rewards/best_prize_preview.h"
#include "game/screens/rewards/chest_visual.h"

namespace game {

// --- the best prize

void RewardScreenDataPreparer::Prepare(const std::vector<RewardPtr>& rewards, const BestPrizeParams& params) {
    bestPrizeItem_ = GenerateBestPrizeRewardItem(rewards, params);
}

std::optional<RewardItem> RewardScreenDataPreparer::GenerateBestPrizeRewardItem(
    const std::vector<RewardPtr>& rewards, const BestPrizeParams& params) {
    if (params.possibleHero != kNoHero) return RewardItem{RewardType::Hero, 1, params.possibleHero};
    if (params.spinInstead) return RewardItem{RewardType::Roulette, 1};
    if (const auto extraTokens = FindExtraTokens(rewards)) return extraTokens;
    if (params.extraTokens) return RewardItem{RewardType::Tokens, 0};
    return std::nullopt;
}

std::optional<RewardItem> RewardScreenDataPreparer::FindExtraTokens(const std::vector<RewardPtr>& rewards) {
    const auto isTokens = [](const RewardItem& item) { return item.type == RewardType::Tokens; };
    for (const RewardPtr& reward : rewards) {
        std::vector<RewardItem>& items = reward->items;
        if (std::ranges::count_if(items, isTokens) < 2) continue;
        const auto largest = std::ranges::max_element(
            items, {}, [&](const RewardItem& item) { return isTokens(item) ? item.amount : -1; });
        std::rotate(largest, largest + 1, items.end());
        return items.back();
    }
    return std::nullopt;
}

float RewardScreenDataPreparer::GetPercents(std::array<int, 2> range, const BestPrizeParams& params) {
    switch (params.mode) {
        case BestPrizeParams::ProbabilityMode::AsOverrideValue:
            return std::nearbyint(params.modeValue * 100);
        case BestPrizeParams::ProbabilityMode::AsProbabilityProgress:
            return std::nearbyint(static_cast<float>(range[0]) +
                                  static_cast<float>(range[1] - range[0]) * Clamp01(params.modeValue));
    }
    throw OutOfRangeError("mode");
}

UIBestPrizePreview* RewardScreenDataPreparer::GetBestPrizePreview(float percent) const {
    UIBestPrizePreview* best = nullptr;
    for (const Ref<UIBestPrizePreview>& preview : bestPrizePreviews) {
        const int threshold = preview->minProbabilityPercents;
        if (threshold >= 0 && preview->ShouldAppear(percent) &&
            (!best || threshold >= best->minProbabilityPercents))
            best = preview.Get();
    }
    return best;
}

UIBestPrizePreview* RewardScreenDataPreparer::GetAndBuildBestPrizePreview(const BestPrizeParams& params,
                                                                          int chestIndex) const {
    if (!bestPrizeItem_) return nullptr;
    const float percent = GetPercents(fakeChanceRangePerOffer.at(static_cast<size_t>(chestIndex)), params);
    UIBestPrizePreview* preview = GetBestPrizePreview(percent);
    if (preview) preview->Build(*bestPrizeItem_, percent, chestIndex > 0);
    return preview;
}

// --- the chests

UIRewardChestVisual& RewardScreenDataPreparer::GetChestVisual(int chestIndex) const {
    if (chestVisualOverride_) return *chestVisualOverride_;
    if (chestIndex >= CaseLength()) throw OutOfRangeError("BossReward: More rewards than chests");
    return *chests[static_cast<size_t>(chestIndex)];
}

void RewardScreenDataPreparer::SetChestOverride(const Template& chest) {
    if (chestVisualOverride_) Destroy(chestVisualOverride_->Object());
    const UIRewardChestVisual& first = *chests.at(0);
    SceneObject& object = Instantiate(chest, first.Object().Parent());
    object.SetPose(first.Object().WorldPose());
    chestVisualOverride_ = object.GetComponent<UIRewardChestVisual>();
    chestVisualOverride_->window = first.window;
    chestVisualOverride_->ResetState();
}

void RewardScreenDataPreparer::Reset() const {
    for (const Ref<UIRewardChestVisual>& chest : chests) chest->ResetState();
    for (const Ref<UIBestPrizePreview>& preview : bestPrizePreviews) preview->Object().SetActive(false);
    if (chestVisualOverride_) chestVisualOverride_->ResetState();
}

}  // namespace game
