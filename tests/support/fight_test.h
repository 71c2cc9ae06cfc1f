#pragma once
#include "game/projectiles/projectile.h"
#include "support/guarded_floor.h"

namespace game {

// Enemies fight a hero who loses no health: the test only counts their hits.
class FightTest : public GuardedFloor {
protected:
    FightTest() { ProtectHero(); }

    // Bullets or grenades that have left their owner.
    template <typename Kind = Projectile>
    std::vector<Kind*> Flying() {
        std::vector<Kind*> shots = world.ActiveScene().FindAll<Kind>();
        std::erase_if(shots, [](const Kind* shot) { return !shot->Launched; });
        return shots;
    }
};

}  // namespace game
