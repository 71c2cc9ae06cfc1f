#pragma once
#include <string>

#include "game/base/singletons.h"
#include "game/events/icebase/icebase_flow_pack.h"
#include "game/road/progression/level_chain.h"

namespace game {

// The chain of levels of the ice-base event. Each is a single trip from the core loop: that run is put aside
// on the way in, the level begins with empty hands, and whether it is won or left, the run is there again.
class IceBaseEventFlow final : public SingletonMono<IceBaseEventFlow>, public LevelChain {
public:
    static constexpr int kOrder = -300;  // everything else of a level asks where it is

    static inline const IceBaseFlowPack* iceBaseFlowPack = nullptr;  // none: the game's own
    static void SetPack(const IceBaseFlowPack& pack) { iceBaseFlowPack = &pack; }

    // --- the ways in and out; both load a scene
    void EnterCurrentLevel();  // also to try it once more
    void ExitIceBaseLevel();

    // --- the chain of this cycle
    void IncrementPassedLevelCount();  // saved; the level was won, or passed for gems
    int CalculateNextPassedLevelCount(int passedLevelCount) const;
    int GetCurrentEventLevelCount() const { return GetLevelCount(GetCurrentPackIndex()); }
    bool IsChainPassed() const;
    void Stop();           // a new cycle has begun; a level that is being played counts no more
    void ResetProgress();  // full health, and nothing carried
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

    // levelIndex_ counts the levels passed: after the last one it is their number.
    bool isOfPastCycle_ = false;
};

}  // namespace game
