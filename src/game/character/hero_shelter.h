#pragma once
#include "game/base/game.h"
#include "game/character/player_stats_handler.h"

namespace game {

// No hit hurts the hero as long as this exists. In a level without a hero it does nothing.
class HeroShelter final : public Tracked {
public:
    HeroShelter() {
        if (PlayerStatsHandler* hero = PlayerStatsHandler::instance.Get())
            hero->EventPreDamage.Add<&HeroShelter::Absorb>(this);
    }

private:
    void Absorb(HitType, Component*, float& damage) { damage = 0; }
};

}  // namespace game
