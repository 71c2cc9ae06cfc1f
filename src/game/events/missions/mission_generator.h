#pragma once
#include "game/economy/heroes/hero_so.h"
#include "game/events/missions/mission_loader.h"

namespace game {

// Draws the three missions of a day: an easy one for a hero the player has, a medium one for one he might
// improve for it, a hard one for somebody new.
class MissionGenerator {
public:
    static constexpr float ChanceOfNearestToUpgrade = 0.65f;
    static constexpr float ChanceOfNextUnlocked = 0.6f;

    explicit MissionGenerator(const HeroContainer& heroPool) : heroPool_(heroPool) {}

    // The very first ones are always the same.
    MissionLoader::MissionSlots Generate(bool firstTime, int bonusTokens) const;

private:
    std::vector<HeroType> Heroes(bool withLocked) const;
    HeroType GenerateMediumHero() const;
    HeroType GenerateEasyHero(HeroType medium) const;
    HeroType GenerateHardHero(HeroType medium) const;
    // Whom the fewest tokens bring to medium missions; outfit_none when nobody is on his way there.
    HeroType GetNearestUpgradeToMedium() const;

    const HeroContainer& heroPool_;
};

}  // namespace game
