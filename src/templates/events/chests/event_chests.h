#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// The small and the big chest of each live event, and the popup that tells what they hold.
void AddEventChests(SharedScreens& screens);

}  // namespace game
