#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/base/scene_reference.h"
#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"
#include "game/economy/rewards/level_progress.h"
#include "game/road/progression/level_pack_flow.h"

namespace game {

class CoreLoopPack;

// Tells the game which level runs, and takes it from level to level. The chain of levels that the player is
// in gives the answers.
class LevelManager final : public SingletonMono<LevelManager>, public LevelProgress {
public:
    static constexpr int kOrder = -250;

    // Once, before the first level. Ends what cannot be gone on with after a restart.
    static void Init(const CoreLoopPack& coreLoopPack);
    // Loads the level where the player stopped.
    static void GameStart();
    static ILevelPackFlow& GetFlowByLevelFlowType(LevelFlowType type);

    // A chain beside the core loop. Its feature sets it for the saved flow types that belong to it.
    struct SideFlow {
        ILevelPackFlow* (*find)() = nullptr;  // the one of the running scene
        // Loads the level where the player stopped; false, and nothing, when he goes on in the core loop.
        bool (*start)() = nullptr;
    };
    static void SetSideFlow(LevelFlowType type, SideFlow flow);

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    // Chosen by the saved flow type when first asked for, and kept.
    ILevelPackFlow& LevelPackFlow() const;
    void InitLoopManager();  // chooses anew, after the flow type was changed within a scene

    int CurrentLevelIndex() const override { return LevelPackFlow().LevelIndex(); }
    int CurrentPackIndex() const override { return LevelPackFlow().PackIndex(); }
    bool IsTutorial() const { return LevelPackFlow().IsTutorPack(); }
    bool IsLastLevel() const { return LevelPackFlow().IsLastLevel(); }
    bool IsShop() const { return game::IsShop(GetLevelGameMode()); }
    int GetLevelsCount() const override { return LevelPackFlow().GetLevelCount(CurrentPackIndex()); }
    int GetLevelLinearIndex() const;  // over all packs, from 0
    int CurrentShopNumber() const override { return LevelPackFlow().CurrentShopNumber(); }
    GameModeType GetLevelGameMode() const { return LevelPackFlow().GetLevelGameMode(); }
    GameModeType GetLevelGameMode(int levelIndex) const override {
        return LevelPackFlow().GetLevelGameMode(levelIndex);
    }
    GameModeType GetDefaultGameMode() const { return LevelPackFlow().GetDefaultGameMode(); }
    GameModeType GetPreviousLevelGameMode() const { return LevelPackFlow().GetPreviousLevelGameMode(); }
    std::vector<GameModeType> GetPackGameModeTypes() const;
    float GetEnemyDamage() const;  // factor of the contract
    const LocationSettings* GetLocationSettings() const { return LevelPackFlow().GetLocationSettings(); }
    std::shared_ptr<Sprite> GetBossAvatar() const { return LevelPackFlow().GetBossAvatar(); }
    std::string GetBossName() const { return LevelPackFlow().GetBossName(); }

    // --- what rewards ask
    GameModeType GetActiveModeType() const override;
    int GetCollected(RewardType type) const override;
    int GetContractReward(int contractNumber) const override;

    void LoadSavedData() { LevelPackFlow().LoadSavedData(); }
    void SaveIncrementedLevel() { LevelPackFlow().SaveIncrementedLevel(); }
    void ResetSavedLevel() { LevelPackFlow().ResetSavedLevel(); }
    void RestartContractOnDeath() { LevelPackFlow().RestartContractOnDeath(); }
    void LoadLevel() { LevelPackFlow().LoadLevel(); }
    void LoadNextLevel();
    void SkipLevel();   // the same level again, from where the player continues
    void ReloadPack();  // from its first level, with nothing carried

    // --- for whoever builds the game
    void DebugNextLevel();
    void DebugPreviousLevel();
    void DebugNextContract();
    void DebugPreviousContract();
    void DebugNextLastLevel();
    void DebugRestartLevel() { GameStart(); }
    void ResetGame();

private:
    void GoTo(void (ILevelPackFlow::*step)());
    mutable ILevelPackFlow* levelPackFlow_ = nullptr;
};

}  // namespace game
