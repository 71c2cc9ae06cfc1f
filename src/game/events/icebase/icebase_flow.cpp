#include "game/events/icebase/icebase_flow.h"

#include "engine/scene/world.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/events/cards/card_controller.h"
#include "game/level_shop/proposal_manager.h"
#include "game/road/progression/level_manager.h"

namespace game {
namespace {
IceBaseFlowState& Saved() { return *IceBaseFlowState::instance; }
}  // namespace

int IceBaseEventFlow::GetCurrentPackIndex() { return IceBaseEventState::instance->StartedEventCount() - 1; }
std::string IceBaseEventFlow::GetSceneName(int eventIndex, int levelIndex) {
    const std::string path = Pack().GetSceneReference(eventIndex, levelIndex);
    return path.substr(path.rfind('/') + 1);
}

int IceBaseEventFlow::LevelIndex() const {
    return std::clamp(levelIndex_, 0, GetCurrentEventLevelCount() - 1);
}
bool IceBaseEventFlow::IsChainPassed() const {
    return Saved().PassedLevelCount.Value() >= GetCurrentEventLevelCount();
}
int IceBaseEventFlow::CalculateNextPassedLevelCount(int passedLevelCount) const {
    return std::min(passedLevelCount + 1, GetCurrentEventLevelCount());
}

// --- in and out

void IceBaseEventFlow::EnterCurrentLevel() {
    LoadSavedData();  // a new cycle may have begun since the player lost the level
    CardControllerHub::OnLevelBegun(EventType::IceBase);
    Saved().SameLevelStartCount.SetValue(Saved().SameLevelStartCount.Value() + 1);
    if (CurrentFlow() == LevelFlowType::EventIceBase) {
        // The player tries the level again from its start, and loses what he bought in the failed attempt.
        ResetProgress();
        ProposalManager::ClearProposals();
    }
    ChangeFlow(LevelFlowType::EventIceBase);
    LevelManager::instance->InitLoopManager();
    LevelManager::instance->LoadLevel();
}

void IceBaseEventFlow::ReturnToCoreLoop() {
    if (CurrentFlow() != LevelFlowType::EventIceBase) return;
    ChangeFlow(LevelFlowType::Core);
    LevelManager::instance->InitLoopManager();
}

void IceBaseEventFlow::ExitIceBaseLevel() {
    ReturnToCoreLoop();
    LevelManager::instance->LoadLevel();
}

// --- progress

void IceBaseEventFlow::Stop() {
    if (CurrentFlow() == LevelFlowType::EventIceBase) {
        isOfPastCycle_ = true;
    } else {
        LoadSavedData();
    }
}

void IceBaseEventFlow::IncrementPassedLevelCount() {
    if (isOfPastCycle_) return;
    levelIndex_ = CalculateNextPassedLevelCount(levelIndex_);
    SaveData();
    Saved().SameLevelStartCount.SetValue(0);
}

void IceBaseEventFlow::NextLevel() {
    IncrementPassedLevelCount();
    ReturnToCoreLoop();
}

// Saves that the level is passed, in case the game is closed before the player returns to the core loop.
void IceBaseEventFlow::SaveIncrementedLevel() {
    const int level = levelIndex_;
    IncrementPassedLevelCount();
    levelIndex_ = level;
}

void IceBaseEventFlow::RestartContractOnDeath() {
    ResetProgress();
    LoadLevel();
}
void IceBaseEventFlow::ResetProgress() { EmptyHands(); }

void IceBaseEventFlow::DebugPreviousLevel() {
    LevelChain::DebugPreviousLevel();
    SaveData();
    Saved().PresentedPassedLevelCount = std::min(Saved().PresentedPassedLevelCount, levelIndex_);
}

void IceBaseEventFlow::LoadLevel() {
    World::Current().LoadScene(Pack().GetSceneReference(GetCurrentPackIndex(), LevelIndex()));
}
LevelChain::SavedPlace IceBaseEventFlow::Place() const { return {Saved().PassedLevelCount, nullptr}; }

}  // namespace game
