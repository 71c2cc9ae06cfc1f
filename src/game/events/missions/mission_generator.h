#pragma once
#include "game/economy/heroes/hero_so.h"
#include "game/events/missions/mission_loader.h"

namespace game {

// Draws the three missions of a day: an easy one for a hero whom the player has, a medium one, preferably for
// a hero whom he might upgrade for it, and a hard one, preferably for a hero whom he doesn't have yet.
class MissionGenerator {
public:
    static constexpr float ChanceOfNearestToUpgrade = 0.65f;
    static constexpr float ChanceOfNextUnlocked = 0.6f;

    explicit MissionGenerator(const HeroContainer& heroPool) : heroPool_(heroPool) {}

    // With `firstTime` the heroes of the missions are fixed.
    MissionLoader::MissionSlots Generate(bool firstTime, int bonusTokens) const;

private:
    std::vector<HeroType> Heroes(bool withLocked) const;
    HeroType GenerateMediumHero() const;
    HeroType GenerateEasyHero(HeroType medium) const;
    HeroType GenerateHardHero(HeroType medium) const;
    // Of the player's heroes, the one who needs the fewest tokens until he can play medium missions; kNoHero
    // when there is none.
    HeroType GetNearestUpgradeToMedium() const;

    const HeroContainer& heroPool_;
};

}  // namespace game
