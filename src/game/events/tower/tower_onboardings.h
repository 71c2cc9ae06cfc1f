#pragma once
#include "game/menu/onboarding/onboarding_steps.h"

namespace game {

// Tells the player in the core loop that the tower event has ended.
class FinishEventOnboarding final : public OnboardingStep {
public:
    static inline Event<> EventTowerEventEnded;

    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override;
};

// Exchanges the keys in the player's wallet for gems when he comes to the hub, since nothing else takes them.
class KeysToGemsOnboarding final : public OnboardingStep {
public:
    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override;
};

}  // namespace game
