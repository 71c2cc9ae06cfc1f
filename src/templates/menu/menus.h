#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// The screens between and over the levels: main menu, settings, offers, pause, and the moments that come
// before a level.
void AddMenus(SharedScreens& screens);

}  // namespace game
