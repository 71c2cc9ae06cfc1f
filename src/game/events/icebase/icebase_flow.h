#pragma once
#include <string>

#include "game/base/singletons.h"
#include "game/events/icebase/icebase_flow_pack.h"
#include "game/road/progression/level_chain.h"

namespace game {

// The chain of levels of the ice-base event. The player enters each level from the core loop, whose run is
// put aside meanwhile. The hero begins the level with full health and carries nothing. After it, won or not,
// the core loop's run goes on.
class IceBaseEventFlow final : public SingletonMono<IceBaseEventFlow>, public LevelChain {
public:
    static constexpr int kOrder = -300;  // early, since the level's other components ask which level this is

    static inline const IceBaseFlowPack* iceBaseFlowPack = nullptr;  // null: the game's own
    static void SetPack(const IceBaseFlowPack& pack) { iceBaseFlowPack = &pack; }

    // --- the ways in and out; both load a scene
    void EnterCurrentLevel();  // also to try the level again
    void ExitIceBaseLevel();

    // --- the chain of this cycle
    void IncrementPassedLevelCount();  // the level was won, or skipped for gems; saved at once
    int CalculateNextPassedLevelCount(int passedLevelCount) const;
    int GetCurrentEventLevelCount() const { return GetLevelCount(GetCurrentPackIndex()); }
    bool IsChainPassed() const;
    void Stop();           // a new cycle has begun; a level from before no longer counts
    void ResetProgress();  // full health, and no weapon, perks or upgrades
    static int GetCurrentPackIndex();
    static GameModeType GetGameModeType(int eventIndex, int levelIndex) {
        return Pack().GetGameModeType(eventIndex, levelIndex);
    }
    static std::string GetSceneName(int eventIndex, int levelIndex);
    const IceBaseEnemyStatsModifyConfig& GetEnemyStatsModifyConfig() const {
        return Pack().EnemyStatsModifyConfig();
    }
    const std::vector<IceBaseChestLevelBinding>& GetChestLevelBindings() const {
        return Pack().ChestLevelBindings();
    }

    void OnCreated() override { LoadSavedData(); }

    int LevelIndex() const override;
    int GetLevelCount(int packIndex) const override { return Pack().GetLevelCount(packIndex); }
    const LocationSettings* GetLocationSettings() const override { return &Pack().LocationSettings(); }

    void RestartContractOnDeath() override;
    void SaveIncrementedLevel() override;
    void NextLevel() override;
    void DebugLastLevel() override { levelIndex_ = GetCurrentEventLevelCount() - 1; }
    void DebugPreviousLevel() override;
    void LoadLevel() override;
    void ResetSavedLevel() override {}

    using LevelChain::GetLevelGameMode;
    GameModeType GetLevelGameMode(int levelIndex) const override {
        return GetGameModeType(GetCurrentPackIndex(), std::max(levelIndex, 0));
    }
    bool IsLastLevel() const override { return LevelIndex() + 1 >= GetCurrentEventLevelCount(); }

private:
    static const IceBaseFlowPack& Pack() {
        return iceBaseFlowPack ? *iceBaseFlowPack : IceBaseFlowPack::Shared();
    }
    static void ReturnToCoreLoop();
    SavedPlace Place() const override;

    // levelIndex_, a member of LevelChain, is the number of passed levels here. So after the last level it is
    // no valid index.
    bool isOfPastCycle_ = false;  // a new cycle has begun, and this level no longer counts
};

}  // namespace game
