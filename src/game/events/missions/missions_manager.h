#pragma once
#include "game/base/run_value.h"
#include "game/base/singletons.h"
#include "game/events/missions/mission_generator.h"
#include "game/events/missions/mission_loader.h"

namespace game {

// Three missions a day, from a certain contract on. A completed mission is shown once more after its rewards;
// then its place stays empty until the next three come. While the player is in a mission, no new ones come.
class MissionsManager final : public SingletonMono<MissionsManager>, public Missions {
public:
    static inline Event<> EventMissionsResetted;  // there are new missions
    // The player has completed a mission since the game was started, and ClearCompleted has not run since.
    static inline RunValue<bool> MissionCompleted;

    const HeroContainer* heroPool = nullptr;
    int bonusTokens = 5;  // above 0: new missions have a cover, which gives kNewMissionTokenCount tokens

    // --- for the rest of the game
    bool IsMissionsUnlocked() const override;
    bool IsMissionsUnlockLevel() const override;
    bool HasMissionsNotifications() const override;
    bool HasTimerReset() const override;
    bool IsCompleteCurrentMission() const override { return !MissionLoader::HasCurrentMission(); }
    bool HasMenu() const override;
    void OpenMissionsMenu() override;
    void OpenMissionsMenuWithAnimations() override;
    static MissionDifficulty GetCurrentMissionDifficulty();
    static int GetCurrentAdaptiveDifficulty();

    // --- for the menu
    static void SaveMissionViewedStatus(bool viewed);
    static MissionLoader::MissionSlots LoadMissions() { return MissionLoader::LoadFromPrefs(); }
    static void EnterMission(const MissionData& mission);
    static void SetMissionDiscovered(const MissionData& mission);
    static void FinishMission();
    static void ClearCompleted();
    static std::chrono::milliseconds GetResetTime();

    void ResetMissionsDBG();  // for developers: new missions in some seconds

    void OnEnabled() override;
    void OnStarted() override;

private:
    void GenerateMissionsAndResetTimer(bool firstTime);
    Routine RefreshRoutine();
};

}  // namespace game
