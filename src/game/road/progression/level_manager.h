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

// Tells the game which level runs, and takes it from level to level. It asks the chain of levels that the
// player is in.
class LevelManager final : public SingletonMono<LevelManager>, public LevelProgress {
public:
    static constexpr int kOrder = -250;

    // Called once, before the first level. Leaves an interrupted event level that can't be continued after a
    // restart.
    static void Init(const CoreLoopPack& coreLoopPack);
    // Loads the level where the player stopped.
    static void GameStart();
    static ILevelPackFlow& GetFlowByLevelFlowType(LevelFlowType type);

    // How to reach a chain beside the core loop, such as the missions. Set for each flow type of the chain.
    struct SideFlow {
        ILevelPackFlow* (*find)() = nullptr;  // returns the chain in the running scene
        // Loads the level where the player stopped. Returns false, and does nothing, when he goes on in the
        // core loop.
        bool (*start)() = nullptr;
    };
    static void SetSideFlow(LevelFlowType type, SideFlow flow);

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    // The chain that belongs to the saved flow type; found at the first call, then kept.
    ILevelPackFlow& LevelPackFlow() const;
    void InitLoopManager();  // finds the chain anew, after the flow type was changed within a scene

    int CurrentLevelIndex() const override { return LevelPackFlow().LevelIndex(); }
    int CurrentPackIndex() const override { return LevelPackFlow().PackIndex(); }
    bool IsTutorial() const { return LevelPackFlow().IsTutorPack(); }
    bool IsLastLevel() const { return LevelPackFlow().IsLastLevel(); }
    bool IsShop() const { return game::IsShop(GetLevelGameMode()); }
    int GetLevelsCount() const override { return LevelPackFlow().GetLevelCount(CurrentPackIndex()); }
    int GetLevelLinearIndex() const;  // counted over all packs, from 0
    int CurrentShopNumber() const override { return LevelPackFlow().CurrentShopNumber(); }
    GameModeType GetLevelGameMode() const { return LevelPackFlow().GetLevelGameMode(); }
    GameModeType GetLevelGameMode(int levelIndex) const override {
        return LevelPackFlow().GetLevelGameMode(levelIndex);
    }
    GameModeType GetDefaultGameMode() const { return LevelPackFlow().GetDefaultGameMode(); }
    GameModeType GetPreviousLevelGameMode() const { return LevelPackFlow().GetPreviousLevelGameMode(); }
    std::vector<GameModeType> GetPackGameModeTypes() const;
    float GetEnemyDamage() const;  // the contract's factor on damage by lasers and turrets
    const LocationSettings* GetLocationSettings() const { return LevelPackFlow().GetLocationSettings(); }
    std::shared_ptr<Sprite> GetBossAvatar() const { return LevelPackFlow().GetBossAvatar(); }
    std::string GetBossName() const { return LevelPackFlow().GetBossName(); }

    // --- for the rewards
    GameModeType GetActiveModeType() const override;
    int GetCollected(RewardType type) const override;
    int GetContractReward(int contractNumber) const override;

    void LoadSavedData() { LevelPackFlow().LoadSavedData(); }
    void SaveIncrementedLevel() { LevelPackFlow().SaveIncrementedLevel(); }
    void ResetSavedLevel() { LevelPackFlow().ResetSavedLevel(); }
    void RestartContractOnDeath() { LevelPackFlow().RestartContractOnDeath(); }
    void LoadLevel() { LevelPackFlow().LoadLevel(); }
    void LoadNextLevel();
    void SkipLevel();   // saves the running level as the player's place and loads it again
    void ReloadPack();  // starts the pack again from its first level, without items

    // --- for developers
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
