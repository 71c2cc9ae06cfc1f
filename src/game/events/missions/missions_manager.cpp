#include "game/events/missions/missions_manager.h"

#include "engine/store/key_value_store.h"
#include "game/base/log.h"
#include "game/core/config/remote_config.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/reset_period.h"
#include "game/economy/assets_manager.h"
#include "game/economy/prizes/mission_reward_generator.h"
#include "game/events/missions/missions_menu.h"
#include "game/road/progression/mission_flow.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

MissionsManagerState& Saved() { return *MissionsManagerState::instance; }
ResetPeriod Period() {
    return {Saved().RefreshMissionsTime, RemoteConfigInitter::MissionsResetTimerMinutes(),
            [] { ZubWrapper::TrackEvent("timer_failed"); }};
}
int CurrentContract() { return CoreLoopFlowState::instance->CurrentPackIndex.Value(); }

}  // namespace

void MissionsManager::OnEnabled() {
    SingletonMono::OnEnabled();
    Missions::current = this;
}

void MissionsManager::OnStarted() {
    if (IsMissionsUnlocked()) {
        if (!Period().HasBegun()) GenerateMissionsAndResetTimer(true);
        if (!MissionFlow::IsAtMissions()) StartRoutine(RefreshRoutine());
    }
    // Missions that were completed before the game was closed are not shown again.
    if (!MissionCompleted) ClearCompleted();
}

Routine MissionsManager::RefreshRoutine() {
    co_await NextTick();  // completed missions are removed by then
    while (true) {
        co_await Until([] { return Period().IsOver(); });
        EventMissionsReseting();
        // The player has just entered a mission; the new ones come after it.
        if (MissionFlow::IsAtMissions()) co_return;
        SaveMissionViewedStatus(false);
        GenerateMissionsAndResetTimer(false);
        EventMissionsResetted();
    }
}

void MissionsManager::GenerateMissionsAndResetTimer(bool firstTime) {
    if (MissionFlow::IsAtMissions()) return;
    MissionLoader::SaveToPrefs(MissionGenerator(*heroPool).Generate(firstTime, bonusTokens));
    MissionRewardGenerator::MarkRewardObsolete();
    Period().Begin();
    KeyValueStore::Shared().Flush();
}

void MissionsManager::ResetMissionsDBG() { Period().EndIn(std::chrono::seconds(6)); }

// --- for the rest of the game

bool MissionsManager::IsMissionsUnlocked() const {
    const int start = RemoteConfigInitter::MissionsStartAtContract;
    return start != -1 && CurrentContract() >= start;
}
bool MissionsManager::IsMissionsUnlockLevel() const {
    return CurrentContract() == RemoteConfigInitter::MissionsStartAtContract;
}
bool MissionsManager::HasMissionsNotifications() const { return !Saved().IsMissionViewed.Value(); }
bool MissionsManager::HasTimerReset() const { return Period().HasBegun() && Period().IsOver(); }

MissionDifficulty MissionsManager::GetCurrentMissionDifficulty() {
    if (const auto mission = MissionLoader::GetCurrentMissionData()) return mission->Difficulty;
    DLog::Error("No mission to look for difficulty");
    return MissionDifficulty::Easy;
}
int MissionsManager::GetCurrentAdaptiveDifficulty() {
    return MissionsPack::AdaptiveDifficulty(GetCurrentMissionDifficulty());
}

bool MissionsManager::HasMenu() const { return UISystem::Has(typeid(UIMissionsMenu)); }
void MissionsManager::OpenMissionsMenu() { MissionsMenuController::OpenMissionsMenu(); }
void MissionsManager::OpenMissionsMenuWithAnimations() {
    MissionsMenuController::OpenMissionsMenuWithAnimations();
}

// --- what the player does

void MissionsManager::SaveMissionViewedStatus(bool viewed) { Saved().IsMissionViewed.SetValue(viewed); }

void MissionsManager::EnterMission(const MissionData& mission) {
    MissionLoader::SaveAsCurrentMission(mission);
    EventMissionEntered(mission);
}

void MissionsManager::SetMissionDiscovered(const MissionData& mission) {
    if (mission.BonusTokens > 0) MissionLoader::SaveMissionWithoutTokens(mission);
}

void MissionsManager::FinishMission() {
    MissionLoader::SaveCurrentMissionAsCompleted();
    MissionCompleted = true;
}

void MissionsManager::ClearCompleted() {
    MissionLoader::ClearCompleted();
    MissionCompleted = false;
}

std::chrono::milliseconds MissionsManager::GetResetTime() { return Period().TimeLeft(); }

}  // namespace game
