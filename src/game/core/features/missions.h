#pragma once
#include "engine/core/event.h"
#include "game/core/features/feature.h"
#include "game/core/types/game_mode_type.h"
#include "game/core/types/hero_id.h"
#include "game/core/types/mission_difficulty.h"

namespace game {

// A mission on offer.
struct MissionData {
    HeroType TargetHero = kFirstHero;  // as whom it is played
    GameModeType MissionType = GameModeType::Stealth;
    MissionDifficulty Difficulty = MissionDifficulty::Easy;
    int MinHeroLevel = 0;
    int BonusTokens = 0;       // above 0 until its cover was taken off
    bool IsAvailable = false;  // the player has the hero, with stars enough
    bool IsCompleted = false;

    bool operator==(const MissionData& other) const {
        return TargetHero == other.TargetHero && MissionType == other.MissionType &&
               Difficulty == other.Difficulty;
    }
};

// What levels, menus and heroes ask of the missions: short runs beside the contracts, each as another hero.
// Without them none is open.
class Missions : public Feature<Missions> {
public:
    static inline Event<const MissionData&> EventMissionEntered;  // the player wants to play it now
    static inline Event<> EventMissionsReseting;                  // new ones are about to come

    virtual bool IsMissionsUnlocked() const { return false; }
    virtual bool IsMissionsUnlockLevel() const { return false; }  // they open with this contract
    virtual bool HasMissionsNotifications() const { return false; }
    // Of the one that is played: it is over, as new ones are due or it was completed.
    virtual bool HasTimerReset() const { return false; }
    virtual bool IsCompleteCurrentMission() const { return false; }

    // --- their menu
    static inline Event<> EventMenuHiding, EventMenuHidden;
    virtual bool HasMenu() const { return false; }
    virtual void OpenMissionsMenu() {}
    virtual void OpenMissionsMenuWithAnimations() {}  // when they are seen for the first time
};

}  // namespace game
