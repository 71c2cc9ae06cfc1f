#pragma once
#include "engine/core/event.h"
#include "game/core/types/mission_difficulty.h"
#include "game/screens/upcoming_window.h"

namespace game {

// Side levels beside the contracts. They are not open yet.
struct MissionsManager {
    static inline Event<> EventMissionsReseting;  // new ones are about to come

    static bool IsMissionsUnlocked() { return false; }
    static bool IsMissionsUnlockLevel() { return false; }  // they open with this contract
    static bool HasMissionsNotifications() { return false; }
    static MissionDifficulty GetCurrentMissionDifficulty() { return MissionDifficulty::Easy; }
};

class UIMissionsMenu final : public UpcomingWindow {};

struct MissionsMenuController {
    static void OpenMissionsMenuWithAnimations();
    static void OpenMissionsMenuStraight();
};

}  // namespace game
