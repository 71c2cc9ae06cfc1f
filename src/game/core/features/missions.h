#pragma once
#include "engine/core/event.h"
#include "game/core/features/feature.h"
#include "game/core/types/game_mode_type.h"
#include "game/core/types/hero_id.h"
#include "game/core/types/mission_difficulty.h"

namespace game {

// A mission on offer.
struct MissionData {
    HeroType TargetHero = kFirstHero;  // the hero that the player becomes in it
    GameModeType MissionType = GameModeType::Stealth;
    MissionDifficulty Difficulty = MissionDifficulty::Easy;
    int MinHeroLevel = 0;
    int BonusTokens = 0;       // given when the player takes the cover off its card in the menu; then 0
    bool IsAvailable = false;  // the player has the hero, at MinHeroLevel or higher
    bool IsCompleted = false;

    bool operator==(const MissionData& other) const {
        return TargetHero == other.TargetHero && MissionType == other.MissionType &&
               Difficulty == other.Difficulty;
    }
};

// What levels, menus and heroes ask of the missions: short runs beside the contracts, each with a hero of its
// own. Without missions the default answers hold.
class Missions : public Feature<Missions> {
public:
    static inline Event<const MissionData&> EventMissionEntered;  // the player wants to play it now
    static inline Event<> EventMissionsReseting;  // raised before new missions replace the old ones

    virtual bool IsMissionsUnlocked() const { return false; }
    // The missions open with the current contract.
    virtual bool IsMissionsUnlockLevel() const { return false; }
    virtual bool HasMissionsNotifications() const { return false; }
    // Whether the mission that is being played is over: because new missions are due, or because it was
    // completed.
    virtual bool HasTimerReset() const { return false; }
    virtual bool IsCompleteCurrentMission() const { return false; }

    // --- the menu of the missions
    static inline Event<> EventMenuHiding, EventMenuHidden;
    virtual bool HasMenu() const { return false; }
    virtual void OpenMissionsMenu() {}
    virtual void OpenMissionsMenuWithAnimations() {}  // for the first time that the player sees missions
};

}  // namespace game
