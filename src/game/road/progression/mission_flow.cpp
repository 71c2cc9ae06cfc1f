#include "game/road/progression/mission_flow.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/base/log.h"
#include "game/base/timer_service.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/road/progression/level_manager.h"

namespace game {
namespace {

constexpr float kLeaveDelay = 0.2f;  // seconds after a start in a mission that is over

MissionFlowState& Saved() { return *MissionFlowState::instance; }

MissionProgressData& ProgressOf(GameModeType mode) {
    return *FindRecord<&MissionProgressData::Type>(Saved().MissionProgress, mode);
}

// Whether the mission was won, but the game was closed before the player left it.
bool IsSavedMissionWon() {
    const MissionsManagerState& offered = *MissionsManagerState::instance;
    const int slot = offered.CurrentMissionIndex.Value();
    return slot >= 0 && slot < MissionsManagerState::kMissions &&
           offered.MissionCompleted[static_cast<size_t>(slot)].Value();
}

}  // namespace

// --- in and out

bool MissionFlow::IsAtMissions() { return CurrentFlow() == LevelFlowType::Missions; }

void MissionFlow::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&MissionFlow::EnterMission>(Missions::EventMissionEntered);
}

void MissionFlow::EnterMission(const MissionData& missionData) {
    if (IsAtMissions()) return;
    const auto drawn = Pack().GetMissionIndices(missionData.MissionType, missionData.Difficulty);
    if (!drawn) return DLog::Error("There is no such mission");
    missionIndex_ = drawn->mission;
    packIndex_ = drawn->pack;
    levelIndex_ = 0;
    isTutorPack_ = ProgressOf(Pack().GetGameModeType(missionIndex_)).Count.Value() == 0;
    SaveData();

    ChangeFlow(LevelFlowType::Missions);
    HeroManagerState::instance->SelectedHero.SetValue(HeroTypeExtensions::GetId(missionData.TargetHero));
    EmptyHands();
    LevelManager::instance->InitLoopManager();
    LoadLevel();
}

void MissionFlow::ExitMission() {
    if (!IsAtMissions()) return;
    SaveData();
    ChangeFlow(LevelFlowType::Core);
    LevelManager::instance->InitLoopManager();
    LevelManager::instance->LoadLevel();
}

bool MissionFlow::GameStart() {
    if (IsSavedMissionWon()) return false;
    const int mission = Saved().CurrentMissionIndex.Value(), pack = Saved().CurrentPackIndex.Value();
    const bool isTutorial = ProgressOf(Pack().GetGameModeType(mission)).Count.Value() == 0;
    const LevelPack& levels = isTutorial ? Pack().GetTutorPack(mission) : Pack().GetPack(mission, pack);
    fromMissionStart_ = true;
    World::Current().LoadScene(levels.GetScene(Saved().CurrentLevelIndex.Value()));
    return true;
}

void MissionFlow::OnStarted() {
    if (std::exchange(*fromMissionStart_, false) && IsAtMissions())
        SingletonTimer::AddTimer<&MissionFlow::LeaveWhenOver>(kLeaveDelay, this);
}

void MissionFlow::LeaveWhenOver() {
    const Missions& missions = Missions::Get();
    if (!missions.HasTimerReset() && !missions.IsCompleteCurrentMission()) return;
    EventMissionLeftAtStart();
    ExitMission();
}

// --- where the player is

const LevelPack& MissionFlow::GetPack(int packIndex) const {
    return isTutorPack_ ? Pack().GetTutorPack(missionIndex_) : Pack().GetPack(missionIndex_, packIndex);
}

const LocationSettings* MissionFlow::GetLocationSettings() const { return Pack().GetLocation(missionIndex_); }

int MissionFlow::GetMissionsCompletedAmount() { return MissionHeroUnlocker::GetMissionsCompleted(); }

void MissionFlow::IncrementProgress() {
    PrefsWrapperInt& completed = ProgressOf(Pack().GetGameModeType(missionIndex_)).Count;
    completed.SetValue(completed.Value() + 1);
}

// The mission is won when its last level ends, even if the player looks at more screens before he leaves it.
void MissionFlow::SaveIncrementedLevel() {
    const int next = levelIndex_ + 1;
    const bool isWon = next >= GetPack().GetLevelsCount() && Saved().CurrentLevelIndex.Value() < next;
    Saved().CurrentLevelIndex.SetValue(next);
    if (!isWon) return;
    EventMissionCompleted();
    IncrementProgress();
}

void MissionFlow::NextLevel() {
    ++levelIndex_;
    SaveData();
}

void MissionFlow::LoadLevel() {
    if (NeedToExitMission()) return ExitMission();
    World::Current().LoadScene(GetPack().GetScene(levelIndex_));
}

// The player chose not to repeat the level on the death screen. The mission stays on offer in the menu.
void MissionFlow::RestartContractOnDeath() {
    EventMissionFailed();
    ExitMission();
}

LevelChain::SavedPlace MissionFlow::Place() const {
    return {Saved().CurrentLevelIndex, &Saved().CurrentPackIndex};
}

void MissionFlow::LoadSavedData() {
    LevelChain::LoadSavedData();
    missionIndex_ = Saved().CurrentMissionIndex.Value();
    isTutorPack_ = ProgressOf(Pack().GetGameModeType(missionIndex_)).Count.Value() == 0;
}

void MissionFlow::SaveData() {
    LevelChain::SaveData();
    Saved().CurrentMissionIndex.SetValue(missionIndex_);
}

void MissionFlow::ResetSavedLevel() { Saved().CurrentLevelIndex.SetValue(0); }

}  // namespace game
