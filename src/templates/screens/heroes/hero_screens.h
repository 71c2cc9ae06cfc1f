#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// The menu in which the player chooses and upgrades his heroes.
void AddHeroMenu(SharedScreens& screens);
// The window that shows, during a level, how many shards the player has for the event's hero.
void AddEventHeroWindow(SharedScreens& screens);

}  // namespace game
