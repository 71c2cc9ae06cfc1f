#pragma once
#include <vector>

#include "game/base/singletons.h"
#include "game/core/types/hero_id.h"

namespace game {

// Unlocks the heroes who are won by playing missions.
class MissionHeroUnlocker final : public SingletonMono<MissionHeroUnlocker> {
public:
    struct HeroToUnlock {
        HeroType heroType = kNoHero;
        int missionsToUnlock = 0;  // completed missions of any kind

        template <typename Visit>
        void Fields(Visit&& field) {
            field("hero", heroType);
            field("missions", missionsToUnlock);
        }
    };

    void UnlockHeroes();
    void TryToUnlockHero(HeroType hero);
    const HeroToUnlock* GetHeroToUnlock(HeroType hero) const;  // null for a hero who is won otherwise
    bool IsHeroToUnlock(HeroType hero) const { return GetHeroToUnlock(hero); }
    int GetMissionsToUnlock(HeroType hero) const;
    static int GetMissionsCompleted();

    void OnStarted() override;
};

}  // namespace game
