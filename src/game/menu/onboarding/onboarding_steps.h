#pragma once
#include "engine/core/event.h"
#include "game/core/types/hero_id.h"
#include "game/ui/window/onboarding.h"

namespace game {

// Runs the callback it was given when that happens which a subclass listens to.
class OnboardingStep : public IOnboarding {
public:
    void SubscribeCompleted(std::function<void()> completed) final;
    void UnsubscribeCompleted() final { completed_ = nullptr; }

protected:
    virtual void Listen() = 0;  // adds Complete
    void Complete();

private:
    std::function<void()> completed_;
};

// Takes place in the hero menu and ends with it.
class HeroMenuOnboarding : public OnboardingStep {
public:
    void Show() override;

protected:
    void Listen() override;
    virtual void Prepare() {}  // tells the menu what to show
};

// The first star for the hero everybody has.
class HeroUpgradeTutorOnboarding final : public HeroMenuOnboarding {
public:
    bool CanShow() override;

protected:
    void Prepare() override;
};
class HeroUnlockOnboarding final : public HeroMenuOnboarding {
public:
    bool CanShow() override;

protected:
    void Prepare() override;
};
// Some hero can be upgraded. Shown only when nothing else is due.
class HeroUpgradeOnboarding final : public HeroMenuOnboarding {
public:
    bool CanShow() override;
};
class HeroShowInMenu final : public HeroMenuOnboarding {
public:
    explicit HeroShowInMenu(game::HeroType heroType) : heroType_(heroType) {}
    game::HeroType HeroType() const { return heroType_; }
    bool CanShow() override { return false; }  // only on request

protected:
    void Prepare() override;

private:
    game::HeroType heroType_;
};

// Leads the player from the main menu to the missions.
class MissionUnlockOnboarding final : public OnboardingStep {
public:
    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override;
};

}  // namespace game
