#include "support/bystander.h"
#include "support/guarded_floor.h"

namespace game {
namespace {

class BlowUpTest : public GuardedFloor {};

TEST_F(BlowUpTest, AnExploderTakesAlongWhoIsNear) {
    struct Situation {
        const char* what;
        UnitRole role;
        float distance;
        bool hit;
    };
    const Situation situations[] = {
        {"the hero", UnitRole::Player, 2, true},
        {"out of reach", UnitRole::Player, 3.5f, false},
        {"his own kind", UnitRole::Enemy, 2, false},
    };
    PutHero({0, 0, -40});
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        EnemyFSM& exploder = AddEnemy("enemy_zombieexploder", kZero);
        world.Tick(2);
        const Bystander& other = Bystander::Add(Create("other"), kRight * situation.distance, situation.role);
        Kill(exploder);
        EXPECT_EQ(other.hits > 0, situation.hit);
        if (situation.hit) EXPECT_GT(other.last.impulse.x, 1) << "it does not throw him away";
    }
}

}  // namespace
}  // namespace game
