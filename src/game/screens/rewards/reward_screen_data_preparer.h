#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/core/ref.h"
#include "game/core/types/reward.h"
#include "game/economy/prizes/best_prize.h"

namespace engine {
struct Template;
}

namespace game {

class UIBestPrizePreview;
class UIRewardChestVisual;

// Finds out what the pages of a reward screen show beside their rewards: the chest, and the prize that could
// be in it.
class RewardScreenDataPreparer {
public:
    std::vector<Ref<UIRewardChestVisual>> chests;
    std::vector<std::array<int, 2>> fakeChanceRangePerOffer;  // percent, for each chest
    std::vector<Ref<UIBestPrizePreview>> bestPrizePreviews;

    int CaseLength() const { return static_cast<int>(chests.size()); }

    void Prepare(const std::vector<RewardPtr>& rewards, const BestPrizeParams& params);
    // The preview for the prize's chance; null when there is no prize, or its chance is too low for any.
    UIBestPrizePreview* GetAndBuildBestPrizePreview(const BestPrizeParams& params, int chestIndex) const;
    UIRewardChestVisual& GetChestVisual(int chestIndex) const;
    // Shows a chest made from this template in place of all others, until the next call.
    void SetChestOverride(const Template& chest);
    void Reset() const;

    // --- the steps of the functions above
    static std::optional<RewardItem> GenerateBestPrizeRewardItem(const std::vector<RewardPtr>& rewards,
                                                                 const BestPrizeParams& params);
    // The larger of a page's two amounts of tokens, which becomes the last item of the page.
    static std::optional<RewardItem> FindExtraTokens(const std::vector<RewardPtr>& rewards);
    static float GetPercents(std::array<int, 2> range, const BestPrizeParams& params);
    UIBestPrizePreview* GetBestPrizePreview(float percent) const;

private:
    std::optional<RewardItem> bestPrizeItem_;
    Ref<UIRewardChestVisual> chestVisualOverride_;
};

}  // namespace game
