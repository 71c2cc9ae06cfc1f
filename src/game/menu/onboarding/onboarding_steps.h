#pragma once
#include "engine/core/event.h"
#include "game/core/types/hero_id.h"
#include "game/ui/window/onboarding.h"

namespace game {

// An onboarding that is completed by an event. Its subclasses choose the event.
class OnboardingStep : public IOnboarding {
public:
    void SubscribeCompleted(std::function<void()> completed) final;
    void UnsubscribeCompleted() final { completed_ = nullptr; }

protected:
    virtual void Listen() = 0;  // adds Complete as a listener to that event
    void Complete();

private:
    std::function<void()> completed_;
};

// Takes place in the hero menu, and is completed when the player leaves the menu.
class HeroMenuOnboarding : public OnboardingStep {
public:
    void Show() override;

protected:
    void Listen() override;
    virtual void Prepare() {}  // tells the menu what to show
};

// Teaches the player to upgrade the hero whom everybody has from the beginning.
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
// Opens the hero menu because a hero can be upgraded. Shown only when no other onboarding is due.
class HeroUpgradeOnboarding final : public HeroMenuOnboarding {
public:
    bool CanShow() override;
};
class HeroShowInMenu final : public HeroMenuOnboarding {
public:
    explicit HeroShowInMenu(game::HeroType heroType) : heroType_(heroType) {}
    game::HeroType HeroType() const { return heroType_; }
    bool CanShow() override { return false; }  // never due by itself; shown by ShowHeroInHeroMenu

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
