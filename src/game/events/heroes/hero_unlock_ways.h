#pragma once
#include <vector>

#include "game/screens/heroes/hero_unlock_panel.h"

namespace game {

// All ways to win a hero apart from chests: missions, daily quests, the shards of a live event and its battle
// pass. If several apply to a hero, the last one is shown.
std::vector<UIMissionsHeroUnlocker::Route> HeroUnlockWays();

}  // namespace game
