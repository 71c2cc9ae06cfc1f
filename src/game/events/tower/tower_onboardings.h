#pragma once
#include "game/menu/onboarding/onboarding_steps.h"

namespace game {

// The tower event has ended while the player was elsewhere, or threw him out.
class FinishEventOnboarding final : public OnboardingStep {
public:
    static inline Event<> EventTowerEventEnded;

    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override;
};

// He has come to the hub with keys in his pocket, and nothing there has a lock.
class KeysToGemsOnboarding final : public OnboardingStep {
public:
    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override;
};

}  // namespace game
