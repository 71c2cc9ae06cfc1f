#include "game/enemies/body/enemy_ragdoll.h"
#include "game/weapons/modifications/shrink_mod.h"
#include "game/weapons/modifications/upgrades_test.h"

namespace game {
namespace {

using ShrinkingTest = UpgradesTest;

TEST_F(ShrinkingTest, WhoIsTooToughForItIsHurt) {
    struct Situation {
        const char* what;
        const char* kind;
        float health;
        bool shrinks;
    };
    for (const Situation& now : {Situation{"a healthy guard", "enemy_johnny", 5, true},
                                 {"a leaper", "enemy_melee", 2, false},
                                 {"a weak leaper", "enemy_melee", 1, true},
                                 {"an armoured one", "enemy_heavyjohnny", 2, false},
                                 {"a zombie", "enemy_zombie", 2, false},
                                 {"a weak zombie", "enemy_zombie", 1, true},
                                 {"a boss", "boss_tompson", 2, false},
                                 {"a weak boss", "boss_tompson", 1, true},
                                 {"gold", "enemy_goldenrunner", 3, false}}) {
        const TableRow row(now.what);
        EnemyFSM& enemy = AddAwake(kPlace, now.kind, now.health);
        const float size = enemy.Object().LocalScale().x;
        Strike(modifications::Shrinks(), enemy);
        EXPECT_EQ(enemy.Object().LocalScale().x < size, now.shrinks);
        EXPECT_EQ(Health(enemy), now.shrinks ? now.health : now.health - 1);
        Pass(3);
        if (now.shrinks) EXPECT_TRUE(enemy.Stunned()) << "for good";
    }
}

TEST_F(ShrinkingTest, HeRunsInACircleUntilTheHeroStepsOnHimOrHisTimeIsUp) {
    const Modification upgrade = modifications::Shrinks();
    const auto& ray = SettingsOf<ReduceEnemyModificationSO>(upgrade);
    for (const bool steps : {true, false}) {
        const TableRow row(steps ? "the hero steps on him" : "his time is up");
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 5);
        Strike(upgrade, enemy);
        Pass(1);
        const float size = enemy.Object().LocalScale().x;
        Strike(upgrade, enemy);
        EXPECT_EQ(Health(enemy), 5) << "he has had enough";
        EXPECT_EQ(enemy.Object().LocalScale().x, size);
        EXPECT_NEAR(glm::distance(enemy.Position(), kPlace), ray.runCircleRadius, 0.2f);
        if (steps) Mover().Body().Teleport(enemy.Position());
        EXPECT_NEAR(TimeUntil([&] { return enemy.Died(); }, 60), steps ? 0.1f : ray.timeToDeath - 1,
                    steps ? 0.1f : 1);
        Pass(0.1f);
        EXPECT_LT(enemy.TryGetRagdoll()->Object().LocalScale().z, 0.1f) << "flat";
        Mover().Body().Teleport(kZero);
    }
}

}  // namespace
}  // namespace game
