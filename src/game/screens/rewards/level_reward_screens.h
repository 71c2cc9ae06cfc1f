#pragma once
#include "game/core/types/mission_difficulty.h"
#include "game/screens/rewards/best_prize_reward_screen.h"

namespace game {

// The chests at the end of a contract: for its boss, or for the hostages.
class UIBossRewardScreen : public UIBestPrizeRewardScreen {
public:
    Ref<Text> title;
    Ref<Image> sign;  // above the title

    void Build() override;

protected:
    void GetRewardsAndBestPrize(std::vector<RewardPtr>& rewards, BestPrizeParams& params) override;
    int CalculateChestIndex(int pageIndex) const override;  // the last chest serves all pages beyond it
};

// Shows what the mission that was just played brings.
class UIMissionsRewardScreen final : public UIBestPrizeRewardScreen {
public:
    std::function<MissionDifficulty()> getMissionDifficulty;  // returns the difficulty of the running mission

    void Build() override;
    void Book();  // grants the reward that was built; happens at the latest when the screen is shown
    Routine ShowAnimation() override;

protected:
    void GetRewardsAndBestPrize(std::vector<RewardPtr>& rewards, BestPrizeParams& params) override;
    int CalculateChestIndex(int) const override { return ChestOf(currentDifficulty_); }

private:
    static int ChestOf(MissionDifficulty difficulty);
    MissionDifficulty currentDifficulty_ = MissionDifficulty::Easy;
};

}  // namespace game
