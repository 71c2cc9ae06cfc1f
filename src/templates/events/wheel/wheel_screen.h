#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

void AddWheelScreen(SharedScreens& screens);

}  // namespace game
