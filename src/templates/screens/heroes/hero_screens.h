#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// Where the player chooses and upgrades his heroes.
void AddHeroMenu(SharedScreens& screens);
// How near the hero of an event is, in mid-level.
void AddEventHeroWindow(SharedScreens& screens);

}  // namespace game
