#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// Adds the screens between and over the levels, such as the main menu, settings, pause, adverts and the
// onboardings before a level.
void AddMenus(SharedScreens& screens);

}  // namespace game
