#pragma once
#include <vector>

#include "game/screens/heroes/hero_unlock_panel.h"

namespace game {

// The ways to win a hero that his page can show: missions, daily quests, the shards of a live event and its
// battle pass. If several apply to a hero, the last one is shown.
std::vector<UIMissionsHeroUnlocker::Route> HeroUnlockWays();

}  // namespace game
