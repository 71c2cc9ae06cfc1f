#pragma once
#include "game/ui/window/onboarding.h"

namespace game {

// Returns all onboardings that are due now, in the order of showing. Each feature adds its own here.
Onboardings FindDueOnboardings();

}  // namespace game
