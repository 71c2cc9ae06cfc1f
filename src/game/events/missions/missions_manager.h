#pragma once
#include "game/base/run_value.h"
#include "game/base/singletons.h"
#include "game/events/missions/mission_generator.h"
#include "game/events/missions/mission_loader.h"

namespace game {

// Three missions a day, from a certain contract on. One that was completed stays to be looked at, and leaves
// its place empty until the next three come; while the player is in a mission none do.
class MissionsManager final : public SingletonMono<MissionsManager>, public Missions {
public:
    static inline Event<> EventMissionsResetted;    // the new ones are there
    static inline RunValue<bool> MissionCompleted;  // since the game began, and it was not cleared away yet

    const HeroContainer* heroPool = nullptr;
    int bonusTokens = 5;  // above 0: a mission comes with a cover

    // --- for others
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

    void ResetMissionsDBG();  // new ones in a moment

    void OnEnabled() override;
    void OnStarted() override;

private:
    void GenerateMissionsAndResetTimer(bool firstTime);
    Routine RefreshRoutine();
};

}  // namespace game
