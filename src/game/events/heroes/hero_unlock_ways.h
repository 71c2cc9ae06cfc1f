#pragma once
#include <vector>

#include "game/screens/heroes/hero_unlock_panel.h"

namespace game {

// All ways to win a hero apart from chests: missions, daily quests, the shards of a live event and its battle
// pass. A hero who is won in several shows the last of them.
std::vector<UIMissionsHeroUnlocker::Route> HeroUnlockWays();

}  // namespace game
