#include "game/road/progression/core_loop_flow.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/character/player_stats_handler.h"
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
    return ofMode ? ofMode : coreLoopPack->GetLocationSettings(currentPackIndex_);
}

void CoreLoopFlow::ResetCurrentLevel() {
    currentLevelIndex_ = 0;
    ProposalManager::ClearProposals();
}

void CoreLoopFlow::NextLevel() {
    if (IsLastLevel()) {  // a new contract begins with empty hands
        PlayerInventory::ClearPrefs();
        ProposalManager::ClearProposals();
    }
    ++currentLevelIndex_;
    if (currentLevelIndex_ >= GetPack().GetLevelsCount()) {
        currentLevelIndex_ = 0;
        ++currentPackIndex_;
        CoreLoopFlowState::instance->Defeats.SetValue(0);
    }
    SaveData();
}

// A contract that was lost hurts a little less, so that nobody is stuck in it for good.
float CoreLoopFlow::Harm() const {
    constexpr float kReliefPerDefeat = 0.08f, kLeast = 0.25f;
    const float relief = kReliefPerDefeat * static_cast<float>(CoreLoopFlowState::instance->Defeats.Value());
    return coreLoopPack->GetHarm(currentPackIndex_, currentLevelIndex_) * std::clamp(1 - relief, kLeast, 1.0f);
}

void CoreLoopFlow::SaveIncrementedLevel() {
    const int level = currentLevelIndex_, pack = currentPackIndex_;
    NextLevel();
    currentLevelIndex_ = level;
    currentPackIndex_ = pack;
}

void CoreLoopFlow::DebugLastLevel() {
    if (IsLastLevel()) ++currentPackIndex_;
    currentLevelIndex_ = GetPack().GetLevelsCount() - 1;
}

void CoreLoopFlow::DebugPreviousLevel() {
    if (--currentLevelIndex_ >= 0) return;
    if (currentPackIndex_ == 0) {
        currentLevelIndex_ = 0;
    } else {
        --currentPackIndex_;
        currentLevelIndex_ = GetPack().GetLevelsCount() - 1;
    }
}

void CoreLoopFlow::DebugNextPack() {
    ++currentPackIndex_;
    ResetCurrentLevel();
}

void CoreLoopFlow::DebugPreviousPack() {
    currentPackIndex_ = std::max(currentPackIndex_ - 1, 0);
    ResetCurrentLevel();
}

void CoreLoopFlow::LoadLevel() { World::Current().LoadScene(GetPack().GetScene(currentLevelIndex_)); }

void CoreLoopFlow::LoadSavedData() {
    const CoreLoopFlowState& saved = *CoreLoopFlowState::instance;
    currentLevelIndex_ = saved.CurrentLevelIndex.Value();
    currentPackIndex_ = saved.CurrentPackIndex.Value();
}

void CoreLoopFlow::SaveData() {
    CoreLoopFlowState& saved = *CoreLoopFlowState::instance;
    saved.CurrentLevelIndex.SetValue(currentLevelIndex_);
    saved.CurrentPackIndex.SetValue(currentPackIndex_);
}

void CoreLoopFlow::ResetSavedLevel() {
    ProposalManager::ClearProposals();
    CoreLoopFlowState& saved = *CoreLoopFlowState::instance;
    saved.CurrentLevelIndex.SetValue(0);
    saved.Defeats.SetValue(saved.Defeats.Value() + 1);
}

GameModeType CoreLoopFlow::GetLevelGameMode(int levelIndex) const {
    if (OwnGameMode::instance && levelIndex == currentLevelIndex_) return OwnGameMode::instance->mode;
    return GetPack().GetLevelInfo(levelIndex).overrideLevelType;
}

int CoreLoopFlow::CurrentShopNumber() const {
    int shops = 0;
    for (int level = 0; level < currentLevelIndex_; ++level)
        shops += GetLevelGameMode(level) == GameModeType::Shop;
    return shops;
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
    return coreLoopPack->GetLevelPacks(currentPackIndex_);
}

void CoreLoopFlow::ResetProgress() {
    LevelManager::instance->ReloadPack();
    PlayerStatsHandler::ResetState();
    PlayerInventory::ClearPrefs();
}

}  // namespace game
