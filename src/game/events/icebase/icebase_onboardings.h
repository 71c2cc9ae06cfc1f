#pragma once
#include "engine/routines/routine.h"
#include "game/menu/onboarding/onboarding_steps.h"

namespace game {

// Something happened in the frozen base that the player has not seen on its map: a level was won, or lost.
class IceBaseScreenOnboarding final : public OnboardingStep {
public:
    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override {}  // it ends by itself

private:
    Routine Present();
};

}  // namespace game
