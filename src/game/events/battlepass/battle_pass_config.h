#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

// What the battle pass gives and what its levels take: content/events/battle_pass.json.
class BattlePassConfig {
public:
    static const BattlePassConfig& Shared();

    // One prize.
    struct CellData {
        enum class Mode { None = 0, SmallChest = 1, BigChest = 2, Reward = 3 };

        Mode MyMode = Mode::None;
        game::RewardType RewardType = game::RewardType::Money;  // these two: of a Reward
        int Amount = 0;                                         // does not count for the hero

        bool IsHero() const { return MyMode == Mode::Reward && RewardType == game::RewardType::Hero; }
        bool IsChest() const { return MyMode == Mode::SmallChest || MyMode == Mode::BigChest; }
        bool operator==(const CellData&) const = default;

        FIELDS(MyMode, RewardType, Amount)
    };

    // Rows of as many cells as the saved state has marks; a cell belongs to the level after its index.
    const std::vector<CellData>& FreeCells() const { return freeCells_; }
    const std::vector<CellData>& PremiumCells() const { return premiumCells_; }
    const CellData& LastCell() const { return lastCell_; }            // for each level past the last
    const CellData& InsteadOfHero() const { return insteadOfHero_; }  // for who has him already
    HeroType EventHero() const { return eventHero_; }                 // of the hero's cell
    int LevelsCount() const { return static_cast<int>(freeCells_.size()); }
    int TagsTillLastCell() const { return tagsTillNextLevel_.back(); }

    // --- where the player stands, by the tags in his wallet
    int GetCurrentLevel() const;
    int GetCurrentLevelProgress() const;  // tags into the level
    int GetTagsTillNextLevel() const;     // that the whole level takes
    int GetGemsTillNextLevel() const;     // that skipping it costs

    int GetTagsOfLevel(int level) const { return OfLevel(tagsTillNextLevel_, level); }
    struct LevelData {
        int level = 0;
        int covered = 0;  // tags that these levels took
    };
    // How far so many tags lead on from there.
    LevelData GetLevelDataRecursive(int tags, LevelData reached) const;
    LevelData GetLevelData(int tags) const { return GetLevelDataRecursive(tags, {}); }

    // What is wrong with the settings; empty when they are sound.
    std::vector<std::string> FindMistakes() const;
    // For designers: logs where 0 to 99 tags lead to.
    void TestLevelData() const;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("freeCells", freeCells_);
        field("premiumCells", premiumCells_);
        field("skipGemsAmount", skipGemsAmount_);
        field("tagsTillNextLevel", tagsTillNextLevel_);
        field("lastCell", lastCell_);
        field("insteadOfHero", insteadOfHero_);
        field("eventHero", eventHero_);
    }

private:
    // By level; the last number holds for all levels after it too.
    static int OfLevel(const std::vector<int>& numbers, int level);

    std::vector<CellData> freeCells_, premiumCells_;
    std::vector<int> skipGemsAmount_, tagsTillNextLevel_;
    CellData lastCell_, insteadOfHero_;
    HeroType eventHero_ = kNoHero;
};

}  // namespace game
