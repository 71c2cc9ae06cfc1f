#pragma once
#include "game/core/types/hero_type.h"
#include "game/screens/upcoming_window.h"

namespace game {

// Where the player chooses and upgrades his heroes.
class UIHeroMenu final : public UpcomingWindow {
public:
    static inline Event<> OnboardingEnded;  // closed before the level's intro

    void Close();
    Parameters GetParameters() override;
    Routine ShowAnimation() override;
};

// The page of one hero.
struct UIHeroInfoMenu {
    static inline Event<HeroType> EventUpgrading;
};

struct HeroMenuController {
    static bool HasNotifications() { return false; }  // a hero can be upgraded
};

}  // namespace game
