#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// The screens that show what the player has won: the chests of bosses, missions and events, and the heroes in
// them.
void AddRewardScreens(SharedScreens& screens);

}  // namespace game
