#pragma once
#include "game/economy/rewards/level_progress.h"

namespace game {

// Says which level the player has reached, for tests without a level flow. Such a test points
// LevelProgress::current to it.
struct RoadPlace final : LevelProgress {
    int pack = 0, level = 0;
    GameModeType mode = GameModeType::Default;

    int CurrentPackIndex() const override { return pack; }
    int CurrentLevelIndex() const override { return level; }
    int GetLevelsCount() const override { return 4; }
    GameModeType GetLevelGameMode(int) const override { return mode; }
    GameModeType GetActiveModeType() const override { return mode; }
    int GetCollected(RewardType) const override { return 0; }
    int GetContractReward(int) const override { return 0; }
};

}  // namespace game
