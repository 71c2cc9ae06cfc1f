#include "game/modes/survival/experience_controller.h"

#include "game/character/player_stats_handler.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/modes/survival/experience_bar.h"
#include "game/modes/survival/survival_config.h"

namespace game {

void ExperienceController::Run() {
    bar->ChangeFill(CalculateCurrentLevelProgress(), false);
    bar->SetLevel(currentLevel_);
    RewardManager::EventRewardItemVisualised.Add<&ExperienceController::OnItemVisualised>(this);
}

void ExperienceController::Stop() {
    RewardManager::EventRewardItemVisualised.Remove<&ExperienceController::OnItemVisualised>(this);
}

float ExperienceController::CalculateCurrentLevelProgress() const {
    return static_cast<float>(currentExperience_) /
           static_cast<float>(config->GetExperienceForLevel(currentLevel_));
}

Routine ExperienceController::OnItemVisualised(RewardItem item, Vec3, CurrencyFlight) {
    if (item.type != RewardType::SurvivalExperience) co_return;
    if (!PlayerStatsHandler::instance->Dead()) OnExperienceReceived(item.amount);
    co_await NextTick();
}

void ExperienceController::OnExperienceReceived(int amount) {
    if (currentLevel_ + 1 >= config->GetMaxLevel()) return;
    currentExperience_ += amount;
    if (!isBarFillRefreshPaused_) bar->ChangeFill(CalculateCurrentLevelProgress(), true);
    const int needed = config->GetExperienceForLevel(currentLevel_);
    if (currentExperience_ < needed) return;
    currentExperience_ -= needed;
    ++currentLevel_;
    LevelReached();
}

}  // namespace game
