#pragma once
#include <optional>
#include <string>

#include "game/core/types/flow_types.h"
#include "game/core/types/hero_type.h"

namespace game {

// The live events as the page of a hero asks for them. There are none yet.
struct EventPlaces {
    using Seconds = int;

    static bool IsUnlocked(EventType) { return false; }
    static int GetContractIndexToEnable(EventType) { return -1; }       // -1: it does not open
    static std::optional<Seconds> TimeLeft(EventType) { return {}; }    // while it runs
    static std::optional<Seconds> TimeToNext(EventType) { return {}; }  // while it rests
    static std::string Name(EventType) { return ""; }
    static bool IsBattlePassHero(HeroType) { return false; }
    static void GoToTower() {}
    static void OpenBattlePass() {}
};

}  // namespace game
