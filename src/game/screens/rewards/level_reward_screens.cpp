#include "game/screens/rewards/level_reward_screens.h"

#include <algorithm>

#include "engine/canvas/icons.h"
#include "game/core/play/gameplay.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/level_content/hostages/rescue_words.h"

namespace game {

void UIBossRewardScreen::Build() {
    constexpr int kSign = 320;  // pixels
    if (Gameplay::mode == GameModeType::Hostages) {
        title->text = RescueWords();
        sign->sprite = Icons::Get("trophy", kSign);
    }
    UIBestPrizeRewardScreen::Build();
}

void UIBossRewardScreen::GetRewardsAndBestPrize(std::vector<RewardPtr>& rewards, BestPrizeParams& params) {
    GeneratedRewards generated = RewardGeneratorChooser::GenerateBossReward();
    rewards = std::move(generated.rewards);
    params = generated.bestPrizeParams;
}
int UIBossRewardScreen::CalculateChestIndex(int pageIndex) const {
    return std::clamp(pageIndex, 0, ChestCount() - 1);
}

void UIMissionsRewardScreen::Build() {
    if (!IsOpened()) currentDifficulty_ = getMissionDifficulty();
    UIBestPrizeRewardScreen::Build();
}

void UIMissionsRewardScreen::GetRewardsAndBestPrize(std::vector<RewardPtr>& rewards,
                                                    BestPrizeParams& params) {
    const auto generated = RewardGeneratorChooser::GenerateMissionsReward(ChestOf(currentDifficulty_));
    rewards = {generated.reward};
    params = generated.bestPrizeParams;
}

// Granted here and not when the player collects it: the mission counts as done already, so the reward would
// be lost if the game ended before he does.
void UIMissionsRewardScreen::Book() { RewardManager::ApplyFreeRewards({CurrentPageReward()}); }

Routine UIMissionsRewardScreen::ShowAnimation() {
    Book();
    return UIBestPrizeRewardScreen::ShowAnimation();
}

int UIMissionsRewardScreen::ChestOf(MissionDifficulty difficulty) {
    switch (difficulty) {
        case MissionDifficulty::Easy:
            return 0;
        case MissionDifficulty::Medium:
            return 1;
        case MissionDifficulty::Hard:
            return 2;
    }
    throw OutOfRangeError("difficulty");
}

}  // namespace game
