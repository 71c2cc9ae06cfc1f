#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

void AddGemsPopup(SharedScreens& screens);

}  // namespace game
