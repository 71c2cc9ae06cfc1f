#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// Adds the popup that tells the player of trouble with his saved game or its copy.
void AddSaveNotice(SharedScreens& screens);

}  // namespace game
