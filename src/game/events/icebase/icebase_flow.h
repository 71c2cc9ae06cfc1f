#pragma once
#include <string>

#include "game/base/singletons.h"
#include "game/events/icebase/icebase_flow_pack.h"
#include "game/road/progression/level_pack_flow.h"

namespace game {

// The chain of levels of the ice-base event. Each is a single trip from the core loop: that run is put aside
// on the way in, the level begins with empty hands, and whether it is won or left, the run is there again.
class IceBaseEventFlow final : public SingletonMono<IceBaseEventFlow>, public ILevelPackFlow {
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
    int PackIndex() const override { return 0; }
    bool IsTutorPack() const override { return false; }
    int GetLevelCount(int packIndex) const override { return Pack().GetLevelCount(packIndex); }
    const LocationSettings* GetLocationSettings() const override { return &Pack().LocationSettings(); }

    void RestartContractOnDeath() override;
    void ResetCurrentLevel() override;
    void SaveIncrementedLevel() override;
    void NextLevel() override;
    void DebugLastLevel() override { passedLevelCount_ = GetCurrentEventLevelCount() - 1; }
    void DebugPreviousLevel() override;
    void DebugNextPack() override {}
    void DebugPreviousPack() override {}
    void LoadLevel() override;
    void LoadSavedData() override;
    void SaveData() override;
    void ResetSavedLevel() override {}

    GameModeType GetDefaultGameMode() const override { return GameModeType::Default; }
    GameModeType GetLevelGameMode() const override { return GetLevelGameMode(LevelIndex()); }
    GameModeType GetLevelGameMode(int levelIndex) const override {
        return GetGameModeType(GetCurrentPackIndex(), levelIndex);
    }
    GameModeType GetPreviousLevelGameMode() const override {
        return GetLevelGameMode(std::max(LevelIndex() - 1, 0));
    }
    int CurrentShopNumber() const override { return 0; }
    bool IsLastLevel() const override { return LevelIndex() + 1 >= GetCurrentEventLevelCount(); }
    std::shared_ptr<Sprite> GetBossAvatar() const override { return nullptr; }
    std::string GetBossName() const override { return ""; }

private:
    static const IceBaseFlowPack& Pack() {
        return iceBaseFlowPack ? *iceBaseFlowPack : IceBaseFlowPack::Shared();
    }
    static void ReturnToCoreLoop();

    int passedLevelCount_ = 0;  // of the chain, as of the running level
    bool isOfPastCycle_ = false;
};

}  // namespace game
