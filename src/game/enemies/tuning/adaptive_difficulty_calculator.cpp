#include "game/enemies/tuning/adaptive_difficulty_calculator.h"

#include <algorithm>

#include "engine/scene/scene.h"
#include "engine/store/key_value_store.h"
#include "game/base/game_update_service.h"
#include "game/base/log.h"
#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_hero.h"
#include "game/enemies/tuning/data_aggregator.h"

namespace game {
namespace {
constexpr auto kService = GameUpdateService::GameService::AdaptiveDifficultyCalculator;

AdaptiveDifficultyState& Saved() { return *AdaptiveDifficultyState::instance; }

void SaveCycle(int levels, float averageLoss) {
    Saved().LevelCycle.SetValue(levels);
    Saved().AvgDeltaHealth.SetValue(averageLoss);
}
}  // namespace

void AdaptiveDifficultyCalculator::OnCreated() {
    levelsPerAverage_ = std::max(RemoteConfigInitter::AdaptiveAvgPerLevel, 1);
    Gameplay::EventStarted.Add<&AdaptiveDifficultyCalculator::OnGameplayStarted>(this);
    Gameplay::EventFinished.Add<&AdaptiveDifficultyCalculator::OnLevelEnd>(this);
    if (GameUpdateService::IsServiceNeedUpdate(kService)) {
        Saved().Difficulty.SetValue(0);
        GameUpdateService::CommitUpdate(kService);
    }
    disabled_ = inMissions && inMissions();
    const int loaded = disabled_ ? missionDifficulty() : Saved().Difficulty.Value();
    difficulty_ = std::clamp(loaded, 0, kHighest);  // a save may have been tampered with
}

void AdaptiveDifficultyCalculator::OnStarted() {
    const int startLevel = RemoteConfigInitter::AdaptiveStartLevel;
    if (startLevel == -1 || (levelNumber && levelNumber() < startLevel)) disabled_ = true;
}

void AdaptiveDifficultyCalculator::OnGameplayStarted() {
    if (!disabled_ && PlayerStatsHandler::instance)
        healthStart_ = PlayerStatsHandler::instance->HealthPercentage();
}

float AdaptiveDifficultyCalculator::WeightedLoss(float healthEnd) const {
    if (healthEnd >= lowHealthValue) return healthStart_ - healthEnd;
    return std::max(0.0f, healthStart_ - lowHealthValue) +
           (std::min(healthStart_, lowHealthValue) - healthEnd) * lowHealthWeight;
}

void AdaptiveDifficultyCalculator::OnLevelEnd() {
    if (disabled_ || (countsToAverage && !countsToAverage())) return;
    const float loss = WeightedLoss(PlayerStatsHandler::instance->HealthPercentage());
    const float average = Saved().AvgDeltaHealth.Value() + loss / static_cast<float>(levelsPerAverage_);
    const int levels = Saved().LevelCycle.Value() + 1;
    if (levels < levelsPerAverage_) {
        SaveCycle(levels, average);
    } else {
        Recalculate(average);
        SaveCycle(0, 0);
    }
}

void AdaptiveDifficultyCalculator::Recalculate(float averageLoss) {
    int difficulty = Saved().Difficulty.Value();
    if (averageLoss < lowestNormalLoss) {
        difficulty += diffGainNormal;
        DLog::Log(
            "Difficulty gain! dh " + std::to_string(averageLoss) + " < " + std::to_string(lowestNormalLoss),
            DLog::Level::Verbose);
    } else if (averageLoss > highestNormalLoss) {
        difficulty -= diffLossOnDeltaHealthNormal;
        DLog::Log(
            "Difficulty loss! dh " + std::to_string(averageLoss) + " > " + std::to_string(highestNormalLoss),
            DLog::Level::Verbose);
    }
    SaveDifficulty(std::clamp(difficulty, 0, GetMaxDifficulty()));
}

void AdaptiveDifficultyCalculator::OnLevelFailed() {
    if (disabled_) return;
    SaveCycle(0, 0);
    SaveDifficulty(std::max(Saved().Difficulty.Value() - diffLossDeath, 0));
}

int AdaptiveDifficultyCalculator::GetMaxDifficulty() const {
    const int level = highestHeroLevel ? highestHeroLevel() : 0;
    return level < 3 ? 4 : level < 6 ? 6 : level < 9 ? 8 : kHighest;
}

void AdaptiveDifficultyCalculator::SaveDifficulty(int difficulty) {
    difficulty_ = difficulty;
    Saved().Difficulty.SetValue(difficulty);
}

void AdaptiveDifficultyCalculator::DebugSetDifficulty(int difficulty) {
    SaveDifficulty(std::clamp(difficulty, 0, kHighest));
    KeyValueStore::Shared().Flush();
    for (DataAggregator* aggregator : Object().Scene()->FindAll<DataAggregator>())
        aggregator->SetupAllDataUsers();
}

}  // namespace game
