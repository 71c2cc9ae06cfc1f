#pragma once
#include "engine/core/fields.h"
#include "game/base/singletons.h"
#include "game/core/save/keyed_records.h"

namespace game {

// Which chain of levels the player is in.
struct LevelManagerState : Singleton<LevelManagerState> {
    PrefsWrapperInt CurrentLevelFlowIndex{"G_level_flow_type", 0};

    LevelFlowType CurrentLevelFlowType() const {
        return static_cast<LevelFlowType>(CurrentLevelFlowIndex.Value());
    }
    void SetCurrentLevelFlowType(LevelFlowType type) {
        CurrentLevelFlowIndex.SetValue(static_cast<int>(type));
    }

    // Called before play goes on from a saved state, since a level of an event cannot be resumed. From a
    // level of the tower event the player comes to its hub; from one of the ice base to the core loop, with
    // his run there.
    void LeaveInterruptedLevel();

    // The event that the saved flow belongs to; false, and None, outside the event flows.
    static bool TryGetCurrentEventType(EventType& eventType);
    static bool TryCalculateEventType(LevelFlowType flowType, EventType& eventType);
    static EventType GetCurrentEventType();  // raises an error outside the event flows

    FIELDS(CurrentLevelFlowIndex)
};

inline LevelFlowType CurrentFlow() { return LevelManagerState::instance->CurrentLevelFlowType(); }
inline EventType CurrentEvent() {  // None outside the event flows
    EventType event;
    LevelManagerState::TryGetCurrentEventType(event);
    return event;
}

struct CoreLoopFlowState : Singleton<CoreLoopFlowState> {
    PrefsWrapperInt CurrentLevelIndex{"G_Current_Level", 0};
    PrefsWrapperInt CurrentPackIndex{"G_Current_Pack", 0};
    PrefsWrapperInt Defeats{"G_Current_Pack_Defeats", 0};  // in the current pack

    FIELDS(CurrentLevelIndex, CurrentPackIndex, Defeats)
};

struct MissionFlowState : Singleton<MissionFlowState> {
    // Only set in older saves; now there is a flow type for it.
    PrefsWrapperBool IsAtMissions{"m_is_at_mission", false};
    PrefsWrapperInt CurrentMissionIndex{"m_current_mission", 0};
    PrefsWrapperInt CurrentLevelIndex{"m_current_level", 0};
    PrefsWrapperInt CurrentPackIndex{"m_current_pack", 0};
    PrefsWrapperString FormerHero{"m_former_hero", ""};  // the hero that is selected again after the mission
    RecordList<MissionProgressData> MissionProgress;     // packs completed in each game mode

    void Init();  // completes the list

    FIELDS(IsAtMissions, CurrentMissionIndex, CurrentLevelIndex, CurrentPackIndex, FormerHero,
           MissionProgress)
};

// The three missions on offer.
struct MissionsManagerState : Singleton<MissionsManagerState> {
    static constexpr int kMissions = 3;

    PrefsWrapperInt CurrentMissionIndex{"G_CurrentMissionIndex", -1};
    PrefsWrapperBool IsMissionViewed{"G_IsMisssionsViewed", false};  // spelt so in every save
    PrefsWrapperString RefreshMissionsTime{"G_MissionsRefreshTime", ""};
    std::array<PrefsWrapperString, kMissions> MissionHeroes =
        Numbered<PrefsWrapperString, kMissions>("G_MissionHeroType", "outfit_default");
    std::array<PrefsWrapperInt, kMissions> MissionDifficulty =
        Numbered<PrefsWrapperInt, kMissions>("G_MissionDificulty", -1);  // spelt so in every save
    std::array<PrefsWrapperInt, kMissions> MissionTokens =
        Numbered<PrefsWrapperInt, kMissions>("G_MissionTokens", 0);
    std::array<PrefsWrapperBool, kMissions> MissionCompleted =
        Numbered<PrefsWrapperBool, kMissions>("G_MissionCompleted", false);

    FIELDS(CurrentMissionIndex, IsMissionViewed, RefreshMissionsTime, MissionHeroes, MissionDifficulty,
           MissionTokens, MissionCompleted)
};

// The highest level numbers that were reported to analytics since a level was last lost.
struct LevelEventWrapperState : Singleton<LevelEventWrapperState> {
    PrefsWrapperInt LvlStartedPath{"kStartedLevel", 0};
    PrefsWrapperInt LvlCompletedPath{"kCompletedLevel", 0};

    FIELDS(LvlStartedPath, LvlCompletedPath)
};

struct TutorialState : Singleton<TutorialState> {
    PrefsWrapperBool OnboardingShop{"G_Onboarding_shop", true};  // shared with ProposalManagerState
    PrefsWrapperBool FirstLoad{"kFirstLoad", true};
    PrefsWrapperString LastUnlockedSkinId{"T_LastUnlockedSkin", ""};
    PrefsWrapperBool AnimationFirstTime{"T_AnimationFirstTime", true};
    PrefsWrapperBool IsViewedMissionsMenu{"T_IsViewedMissionsMenu", false};

    // The hero that was unlocked last and not shown yet.
    static HeroType GetLastUnlockedSkin();

    FIELDS(OnboardingShop, FirstLoad, LastUnlockedSkinId, AnimationFirstTime, IsViewedMissionsMenu)
};

}  // namespace game
