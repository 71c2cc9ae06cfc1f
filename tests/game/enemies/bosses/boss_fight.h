#pragma once
#include "game/character/held_weapon.h"
#include "support/fight_test.h"

namespace game {

// A boss against a hero who loses no health.
class BossFight : public FightTest {
protected:
    ~BossFight() override {
        HeldWeapon::id.clear();
        HeldWeapon::hitType = HitType::Melee;
    }
    float Away(const EnemyFSM& boss) { return glm::distance(boss.Position(), hero.Position()); }
    // A boss sees a hero who stands half behind this corner, but most of the boss's bullets hit the wall.
    void AddCorner() { AddBox({-3.6f, 1.5f, 2.5f}, {6, 3, 0.3f}); }
    // Whether the boss still hits a hero who has been standing behind the corner for some seconds.
    bool HitsWhoHides() {
        Pass(6);
        hits_ = 0;
        return PassUntil([this] { return hits_ > 0; }, 6);
    }
};

}  // namespace game
