#pragma once
#include "game/economy/rewards/level_progress.h"

namespace game {

// Where the player stands on his road, for tests without a level flow: LevelProgress::current points to it.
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
