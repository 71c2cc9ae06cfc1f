#pragma once
#include <array>
#include <optional>

#include "game/core/features/missions.h"
#include "game/core/save/states_flow.h"

namespace game {

// The saved missions on offer, a slot for each difficulty. Every call reads the saved values anew.
struct MissionLoader {
    static constexpr size_t kSlots = MissionsManagerState::kMissions;
    // A slot is empty once its mission was won and ClearCompleted has removed it.
    using MissionSlots = std::array<std::optional<MissionData>, kSlots>;

    static std::optional<MissionData> LoadMission(size_t slot);
    static MissionSlots LoadFromPrefs();
    static void SaveMission(size_t slot, const MissionData& data);
    static void SaveToPrefs(const MissionSlots& missions);

    // --- the mission that is played, or was played last
    static bool HasCurrentMission() { return GetCurrentMissionData().has_value(); }
    static std::optional<MissionData> GetCurrentMissionData();
    static void SaveAsCurrentMission(const MissionData& data);
    static void SaveCurrentMissionAsCompleted();

    static void SaveMissionWithoutTokens(const MissionData& data);
    static void ClearCompleted();

    // Fills in what follows from the mission's hero and difficulty.
    static void CompleteMissionData(MissionData& data);
    static int MinHeroLevel(MissionDifficulty difficulty);
    static bool IsAvailableMission(HeroType hero, int minLevel);
};

}  // namespace game
