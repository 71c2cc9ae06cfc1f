#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

// The shop and the offers, with all that decides when they come and what they give.
void AddOffers(SharedScreens& screens);

}  // namespace game
