#pragma once
#include <string>
#include <vector>

#include "game/base/singletons.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/level_chain.h"

namespace game {

// The main chain of levels: contract after contract without end.
class CoreLoopFlow final : public SingletonMono<CoreLoopFlow>, public LevelChain {
public:
    static constexpr int kOrder = -300;  // early, since the rest of the level asks which level this is

    static inline const CoreLoopPack* coreLoopPack = nullptr;
    static void SetPack(const CoreLoopPack& pack) { coreLoopPack = &pack; }
    static void GameStart();  // loads the level where the player stopped

    void OnCreated() override { LoadSavedData(); }

    bool IsTutorPack() const override { return packIndex_ == 0; }
    int GetLevelCount(int packIndex) const override { return coreLoopPack->GetLevelCount(packIndex); }
    const LocationSettings* GetLocationSettings() const override;

    void RestartContractOnDeath() override { ResetProgress(); }
    void NextLevel() override;
    void DebugLastLevel() override;
    void DebugNextPack() override;
    void DebugPreviousPack() override;
    void LoadLevel() override;
    void ResetSavedLevel() override;

    GameModeType GetDefaultGameMode() const override { return GetPack().GetDefaultGameMode(); }
    using LevelChain::GetLevelGameMode;
    GameModeType GetLevelGameMode(int levelIndex) const override;
    std::shared_ptr<Sprite> GetBossAvatar() const override { return GetPack().GetBossAvatar(); }
    std::string GetBossName() const override { return GetBossName(packIndex_); }
    float Harm() const override;

    // --- for the contract screens
    const LevelPack& GetPack() const { return GetPack(packIndex_); }
    const LevelPack& GetPack(int packIndex) const { return coreLoopPack->GetLevelPack(packIndex); }
    GameModeType GetDefaultGameMode(int packIndex) const { return GetPack(packIndex).GetDefaultGameMode(); }
    // A boss who comes again comes under the next of his names.
    std::string GetBossName(int packLinearIndex) const;
    int GetPackIndexInLocation() const { return coreLoopPack->GetPackIndexInLocation(packIndex_); }
    const std::vector<const LevelPack*>& GetAllPacksForCurrentLocation(int& currentIndex) const;
    const LocationSettings* GetNextLocation() const {
        return coreLoopPack->GetNextLocationSettings(packIndex_);
    }

    void ResetProgress();  // starts the contract again, with full health and without items

private:
    SavedPlace Place() const override;
};

}  // namespace game
