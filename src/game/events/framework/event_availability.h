#pragma once
#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

// Which live events a player sees, and which are open to him: that depends on how many contracts he has won.
struct EventAvailability {
    static int GetContractIndexToEnable(EventType eventType);
    static int GetContractIndexToShow(EventType eventType);
    static bool IsUnlocked(EventType eventType);
    static bool ShouldBeShown(EventType eventType);
    // An event without a duration or without a cooldown is switched off, for everybody.
    static bool IsOn(EventType eventType);
};

}  // namespace game
