#include "game/events/icebase/icebase_flow.h"

#include "engine/scene/world.h"
#include "game/character/player_stats_handler.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/events/cards/card_controller.h"
#include "game/events/framework/event_place.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_inventory.h"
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
    return std::clamp(passedLevelCount_, 0, GetCurrentEventLevelCount() - 1);
}
bool IceBaseEventFlow::IsChainPassed() const {
    return Saved().PassedLevelCount.Value() >= GetCurrentEventLevelCount();
}
int IceBaseEventFlow::CalculateNextPassedLevelCount(int passedLevelCount) const {
    return std::min(passedLevelCount + 1, GetCurrentEventLevelCount());
}

// --- in and out

void IceBaseEventFlow::EnterCurrentLevel() {
    LoadSavedData();  // a level that he tries again may be of a cycle that is over
    CardControllerHub::OnLevelBegun(EventType::IceBase);
    Saved().SameLevelStartCount.SetValue(Saved().SameLevelStartCount.Value() + 1);
    const LevelFlowType from = CurrentFlow();
    if (from == LevelFlowType::EventIceBase) {
        // Once more from the start: what he bought for the failed attempt is gone with it.
        ResetProgress();
        ProposalManager::ClearProposals();
    } else {
        // The stash holds one run. Who comes from another side road has it there already, and what he has in
        // his hands is not the core loop's.
        if (from == LevelFlowType::EventTower || from == LevelFlowType::EventTesla)
            EventPlace::Get(EventType::Tesla).ExitSaved();
        if (from == LevelFlowType::Missions) StateDeepSave::Load(LevelFlowType::Core);
        StateDeepSave::Save(LevelFlowType::Core);
        LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventIceBase);
    }
    LevelManager::instance->InitLoopManager();
    LevelManager::instance->LoadLevel();
}

void IceBaseEventFlow::ReturnToCoreLoop() {
    if (CurrentFlow() != LevelFlowType::EventIceBase) return;
    StateDeepSave::Load(LevelFlowType::Core);
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Core);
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
    passedLevelCount_ = CalculateNextPassedLevelCount(passedLevelCount_);
    SaveData();
    Saved().SameLevelStartCount.SetValue(0);
}

void IceBaseEventFlow::NextLevel() {
    IncrementPassedLevelCount();
    ReturnToCoreLoop();
}

void IceBaseEventFlow::SaveIncrementedLevel() {
    if (isOfPastCycle_) return;
    Saved().PassedLevelCount.SetValue(CalculateNextPassedLevelCount(passedLevelCount_));
    Saved().SameLevelStartCount.SetValue(0);  // also when the game is closed before the way back
}

void IceBaseEventFlow::RestartContractOnDeath() {
    ResetProgress();
    LoadLevel();
}
void IceBaseEventFlow::ResetCurrentLevel() {
    passedLevelCount_ = 0;
    ProposalManager::ClearProposals();
}
void IceBaseEventFlow::ResetProgress() {
    PlayerStatsHandler::ResetState();
    PlayerInventory::ClearPrefs();
}

void IceBaseEventFlow::DebugPreviousLevel() {
    passedLevelCount_ = std::max(passedLevelCount_ - 1, 0);
    SaveData();
    Saved().PresentedPassedLevelCount = std::min(Saved().PresentedPassedLevelCount, passedLevelCount_);
}

void IceBaseEventFlow::LoadLevel() {
    World::Current().LoadScene(Pack().GetSceneReference(GetCurrentPackIndex(), LevelIndex()));
}
void IceBaseEventFlow::LoadSavedData() { passedLevelCount_ = Saved().PassedLevelCount.Value(); }
void IceBaseEventFlow::SaveData() { Saved().PassedLevelCount.SetValue(passedLevelCount_); }

}  // namespace game
