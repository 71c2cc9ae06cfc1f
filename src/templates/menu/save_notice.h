#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// Says once that progress was lost, or cannot be saved.
void AddSaveNotice(SharedScreens& screens);

}  // namespace game
