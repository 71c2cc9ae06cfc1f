#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

// The prizes of the battle pass and the tags that its levels need: content/events/battle_pass.json.
class BattlePassConfig {
public:
    static const BattlePassConfig& Shared();

    // One prize.
    struct CellData {
        enum class Mode { None = 0, SmallChest = 1, BigChest = 2, Reward = 3 };

        Mode MyMode = Mode::None;
        game::RewardType RewardType = game::RewardType::Money;  // this and Amount count only in mode Reward
        int Amount = 0;                                         // ignored for a hero

        bool IsHero() const { return MyMode == Mode::Reward && RewardType == game::RewardType::Hero; }
        bool IsChest() const { return MyMode == Mode::SmallChest || MyMode == Mode::BigChest; }
        bool operator==(const CellData&) const = default;

        FIELDS(MyMode, RewardType, Amount)
    };

    // Each row has BattlePassState::LevelsCount cells. The cell at index 0 belongs to level 1.
    const std::vector<CellData>& FreeCells() const { return freeCells_; }
    const std::vector<CellData>& PremiumCells() const { return premiumCells_; }
    const CellData& LastCell() const { return lastCell_; }            // repeatable prize past the last level
    const CellData& InsteadOfHero() const { return insteadOfHero_; }  // if the player has him already
    HeroType EventHero() const { return eventHero_; }                 // the hero whom the pass gives
    int LevelsCount() const { return static_cast<int>(freeCells_.size()); }
    int TagsTillLastCell() const { return tagsTillNextLevel_.back(); }

    // --- where the player stands, by the tags in his wallet
    int GetCurrentLevel() const;
    int GetCurrentLevelProgress() const;  // tags gathered towards the next level
    int GetTagsTillNextLevel() const;     // tags that the whole level needs
    int GetGemsTillNextLevel() const;     // price of skipping the level

    int GetTagsOfLevel(int level) const { return OfLevel(tagsTillNextLevel_, level); }
    struct LevelData {
        int level = 0;
        int covered = 0;  // tags that these levels needed
    };
    // The level that the player gets to from `reached` with so many more tags.
    LevelData GetLevelDataRecursive(int tags, LevelData reached) const;
    LevelData GetLevelData(int tags) const { return GetLevelDataRecursive(tags, {}); }

    // What is wrong with the settings; empty when they are sound.
    std::vector<std::string> FindMistakes() const;
    // For designers: logs which level 0 to 99 tags lead to.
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
    // The number for the level. The last number in the list holds for all later levels, too.
    static int OfLevel(const std::vector<int>& numbers, int level);

    std::vector<CellData> freeCells_, premiumCells_;
    std::vector<int> skipGemsAmount_, tagsTillNextLevel_;
    CellData lastCell_, insteadOfHero_;
    HeroType eventHero_ = kNoHero;
};

}  // namespace game
