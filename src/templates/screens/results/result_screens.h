#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// The screens at the end of a contract, a run, a gem rush and the tutorial, and the one that asks for a
// rating.
void AddResultScreens(SharedScreens& screens);

}  // namespace game
