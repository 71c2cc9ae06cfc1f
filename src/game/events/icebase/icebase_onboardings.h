#pragma once
#include "engine/routines/routine.h"
#include "game/menu/onboarding/onboarding_steps.h"

namespace game {

// Opens the map of the frozen base when the player has won or lost a level and not seen that there yet.
class IceBaseScreenOnboarding final : public OnboardingStep {
public:
    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override {}  // the step ends by itself

private:
    Routine Present();
};

}  // namespace game
