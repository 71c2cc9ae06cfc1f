#pragma once
#include "game/core/save/saved_value.h"
#include "game/road/progression/level_pack_flow.h"

namespace game {

// What the chains of levels have in common: the player's place in memory, the saved values that it comes
// from, and what follows from them.
class LevelChain : public ILevelPackFlow {
public:
    int LevelIndex() const override { return levelIndex_; }
    int PackIndex() const override { return packIndex_; }
    bool IsTutorPack() const override { return false; }

    void ResetCurrentLevel() override;
    void SaveIncrementedLevel() override;
    void DebugLastLevel() override { levelIndex_ = GetLevelCount(packIndex_) - 1; }
    void DebugPreviousLevel() override;
    void DebugNextPack() override {}
    void DebugPreviousPack() override {}
    void LoadSavedData() override;
    void SaveData() override;

    GameModeType GetDefaultGameMode() const override { return GameModeType::Default; }
    GameModeType GetLevelGameMode() const override { return GetLevelGameMode(LevelIndex()); }
    GameModeType GetLevelGameMode(int levelIndex) const override = 0;
    GameModeType GetPreviousLevelGameMode() const override { return GetLevelGameMode(LevelIndex() - 1); }
    int CurrentShopNumber() const override;
    bool IsLastLevel() const override { return LevelIndex() + 1 >= GetLevelCount(PackIndex()); }
    std::shared_ptr<Sprite> GetBossAvatar() const override;
    std::string GetBossName() const override { return ""; }

protected:
    struct SavedPlace {
        PrefsWrapperInt& level;
        PrefsWrapperInt* pack;  // null: the chain doesn't save it
    };
    virtual SavedPlace Place() const = 0;
    ~LevelChain() = default;

    static void EmptyHands();  // gives the hero full health and takes his items away

    int levelIndex_ = 0, packIndex_ = 0;
};

}  // namespace game
