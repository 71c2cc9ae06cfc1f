#include "game/road/progression/core_loop_flow.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/core/save/states_flow.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/own_game_mode.h"

namespace game {

void CoreLoopFlow::GameStart() {
    const CoreLoopFlowState& saved = *CoreLoopFlowState::instance;
    World::Current().LoadScene(
        coreLoopPack->GetLevelScene(saved.CurrentPackIndex.Value(), saved.CurrentLevelIndex.Value()));
}

const LocationSettings* CoreLoopFlow::GetLocationSettings() const {
    const LocationSettings* ofMode = coreLoopPack->GetGameModeLocation(GetLevelGameMode());
    return ofMode ? ofMode : coreLoopPack->GetLocationSettings(packIndex_);
}

void CoreLoopFlow::NextLevel() {
    if (IsLastLevel()) {  // the hero carries nothing into a new contract
        PlayerInventory::ClearPrefs();
        ProposalManager::ClearProposals();
    }
    ++levelIndex_;
    if (levelIndex_ >= GetPack().GetLevelsCount()) {
        levelIndex_ = 0;
        ++packIndex_;
        CoreLoopFlowState::instance->Defeats.SetValue(0);
    }
    SaveData();
}

// A contract that was lost hurts a little less, so that nobody is stuck in it for good.
float CoreLoopFlow::Harm() const {
    // A level that was opened by its name belongs to no contract.
    if (World::Current().ActiveScene().Path() != GetPack().GetScene(levelIndex_).scenePath) return 1;
    constexpr float kReliefPerDefeat = 0.15f, kLeast = 0.1f;
    const float relief = kReliefPerDefeat * static_cast<float>(CoreLoopFlowState::instance->Defeats.Value());
    return coreLoopPack->GetHarm(packIndex_, levelIndex_) * std::clamp(1 - relief, kLeast, 1.0f);
}

void CoreLoopFlow::DebugLastLevel() {
    if (IsLastLevel()) ++packIndex_;
    levelIndex_ = GetPack().GetLevelsCount() - 1;
}

void CoreLoopFlow::DebugNextPack() {
    ++packIndex_;
    ResetCurrentLevel();
}

void CoreLoopFlow::DebugPreviousPack() {
    packIndex_ = std::max(packIndex_ - 1, 0);
    ResetCurrentLevel();
}

void CoreLoopFlow::LoadLevel() { World::Current().LoadScene(GetPack().GetScene(levelIndex_)); }

LevelChain::SavedPlace CoreLoopFlow::Place() const {
    CoreLoopFlowState& saved = *CoreLoopFlowState::instance;
    return {saved.CurrentLevelIndex, &saved.CurrentPackIndex};
}

void CoreLoopFlow::ResetSavedLevel() {
    ProposalManager::ClearProposals();
    CoreLoopFlowState& saved = *CoreLoopFlowState::instance;
    saved.CurrentLevelIndex.SetValue(0);
    saved.Defeats.SetValue(saved.Defeats.Value() + 1);
}

GameModeType CoreLoopFlow::GetLevelGameMode(int levelIndex) const {
    if (OwnGameMode::instance && levelIndex == levelIndex_) return OwnGameMode::instance->mode;
    return GetPack().GetLevelInfo(levelIndex).overrideLevelType;
}

std::string CoreLoopFlow::GetBossName(int packLinearIndex) const {
    const LevelPack& pack = GetPack(packLinearIndex);
    int encounters = 0;
    for (int earlier = 0; earlier < packLinearIndex; ++earlier)
        encounters += GetPack(earlier).packMetaData == pack.packMetaData;
    return pack.GetBossName(encounters);
}

const std::vector<const LevelPack*>& CoreLoopFlow::GetAllPacksForCurrentLocation(int& currentIndex) const {
    currentIndex = GetPackIndexInLocation();
    return coreLoopPack->GetLevelPacks(packIndex_);
}

void CoreLoopFlow::ResetProgress() {
    LevelManager::instance->ReloadPack();
    EmptyHands();
}

}  // namespace game
