#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// Where the player chooses and upgrades his heroes.
void AddHeroMenu(SharedScreens& screens);

}  // namespace game
