#pragma once
#include "game/ui/window/onboarding.h"

namespace game {

// Everything that the player has to be shown now, in the order of showing. Each feature has its steps here.
Onboardings FindDueOnboardings();

}  // namespace game
