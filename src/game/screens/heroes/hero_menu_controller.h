#pragma once
#include <vector>

#include "game/base/singletons.h"
#include "game/core/types/hero_id.h"

namespace game {

// Carries out what the hero menu asks for, and knows which heroes could be upgraded.
class HeroMenuController final : public SingletonMono<HeroMenuController> {
public:
    static bool HasNotifications();  // whether IsHeroNotified() is true of any hero
    static bool IsHeroNotified(HeroType hero);

    // Which heroes are marked because they can be upgraded. A hero whose page the player has opened is not
    // marked again until the next scene.
    class HeroNotifications {
    public:
        static inline bool NeedToRefreshNotifications = true;

        static void Init();
        static bool HasHeroNotifications();
        static bool IsNotified(HeroType hero);
        static void HeroMenu_EventHeroWatched(HeroType hero);

    private:
        static bool ShouldBeNotified(HeroType hero);
        static void RefreshNotifications();
        // Heroes who could be upgraded when the scene began, without those whose page was opened since. The
        // tokens may have been spent on another hero meanwhile, so IsNotified checks again.
        static inline std::vector<HeroType> heroesNotificationEnabled_;
    };

    void OnEnabled() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void OnHeroUpgrading(HeroType hero);
    void OnHeroSelected(HeroType hero);
};

}  // namespace game
