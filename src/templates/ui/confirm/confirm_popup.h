#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

void AddConfirmPopup(SharedScreens& screens);

}  // namespace game
