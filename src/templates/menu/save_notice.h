#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// Adds the popup that tells the player once that his progress was lost, or cannot be saved.
void AddSaveNotice(SharedScreens& screens);

}  // namespace game
