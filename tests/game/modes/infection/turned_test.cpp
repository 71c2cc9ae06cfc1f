#include "game/enemies/kinds/zombies.h"
#include "game/modes/infection/zombies_group_spawner.h"
#include "support/furnished_floor.h"
#include "templates/modes/infection/infection.h"

namespace game {
namespace {
using Sex = HostageAI::Sex;
using ZombieClass = ZombiesGroupSpawner::ZombieClass;

class TurnedTest : public FurnishedFloor {};

TEST_F(TurnedTest, EachGroupTurnsIntoWhatItsPlaceInTheOrderSays) {
    ZombiesGroupSpawner spawner;
    spawner.zombiePrefabs = {&kTurnedMan, &kTurnedWoman, &kTurnedBrute, &kTurnedBruteWoman};
    spawner.possibleEnemies = {{{ZombieClass::Regular, 2}},
                               {{ZombieClass::Regular, 3}, {ZombieClass::Brut, 8}}};
    const std::vector<Sex> sexes{Sex::Male, Sex::Female, Sex::Female};
    struct Turned {
        const Template& kind;
        float health;
    };
    const struct {
        const char* what;
        std::vector<Turned> turned;
    } groups[] = {
        {"the first", {{kTurnedMan, 2}, {kTurnedWoman, 2}, {kTurnedWoman, 2}}},
        {"the second", {{kTurnedMan, 3}, {kTurnedBruteWoman, 8}, {kTurnedBruteWoman, 8}}},
        {"as the one before", {{kTurnedMan, 3}, {kTurnedBruteWoman, 8}, {kTurnedBruteWoman, 8}}},
    };
    for (const auto& group : groups) {
        SCOPED_TRACE(group.what);
        const auto zombies = spawner.SpawnEnemiesGroup<ZombieFSM>({{9, 0, 0}, {9, 0, 3}, {9, 0, 6}}, sexes);
        ASSERT_EQ(zombies.size(), group.turned.size());
        for (size_t i = 0; i < zombies.size(); ++i) {
            EXPECT_EQ(zombies[i]->Object().Name(), group.turned[i].kind.name);
            EXPECT_EQ(zombies[i]->GetDamageable().Health(), group.turned[i].health);
        }
    }
}

}  // namespace
}  // namespace game
