#include "engine/render/body_renderer.h"
#include "engine/render/material.h"
#include "game/character/skin_host.h"
#include "game/core/units/breakable.h"
#include "game/weapons/modifications/fatify_mods.h"
#include "game/weapons/modifications/upgrades_test.h"
#include "support/targets.h"

// Fries and potions: the weak swell until they burst, the strong are only hurt.
namespace game {
namespace {

using SwellingTest = UpgradesTest;

TEST_F(SwellingTest, TheWeakSwellBeforeTheyBurst) {
    float seconds[2]{};
    for (const bool potion : {false, true}) {
        const TableRow row(potion ? "a potion" : "fries");
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        const auto belly = [&] {
            return enemy.GetSkinHost()->BodyRenderer().SharedMaterial()->GetFloat("_PoofMax");
        };
        Strike(potion ? modifications::Poisons() : modifications::Fattens(), enemy);
        const float slim = belly();
        float fat = slim;
        seconds[potion] = TimeUntil([&] {
            fat = std::max(fat, belly());
            return enemy.Died();
        });
        EXPECT_GT(fat, slim + 0.2f);
        EXPECT_GT(seconds[potion], 0.2f) << "he bursts at once";
        EXPECT_LT(seconds[potion], 5) << "he never bursts";
    }
    EXPECT_GT(seconds[true], 1.3f * seconds[false]) << "a potion takes longer";
}

TEST_F(SwellingTest, APotionLetsHimRunAboutFirst) {
    float farthest = 0;
    for (int potion = 0; potion < 6; ++potion) {  // the enemy may choose a place close by
        const TableRow row(std::to_string(potion));
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        Strike(modifications::Poisons(), enemy);
        Pass(1);
        farthest = std::max(farthest, glm::distance(enemy.Position(), kPlace));
    }
    EXPECT_GT(farthest, 1);
}

TEST_F(SwellingTest, WhoeverIsTooStrongOrNoOrdinaryEnemyIsOnlyHurt) {
    struct Situation {
        const char* what;
        Modification upgrade;
        const char* kind;
        float health;
    };
    using namespace modifications;
    for (const Situation& now : {Situation{"the strong feel fries", Fattens(), "enemy_johnny", 2},
                                 {"and so does gold", Fattens(), "enemy_goldenrunner", 1},
                                 {"and a boss", Fattens(), "boss_tompson", 1},
                                 {"and who has a shield", Fattens(), "enemy_withshield", 1},
                                 {"the strong taste a potion", Poisons(), "enemy_johnny", 2},
                                 {"and so do the dead", Poisons(), "enemy_zombie", 1}}) {
        const TableRow row(now.what);
        EnemyFSM& enemy = AddAwake(kPlace, now.kind, now.health);
        const EnemyFSM& beside = AddAwake(kBeside);
        Strike(now.upgrade, enemy);
        EXPECT_EQ(now.health - Health(enemy), 1) << "at once";
        Pass(2);
        EXPECT_EQ(now.health - Health(enemy), 1);
        EXPECT_EQ(Health(beside), kTough);
    }
}

TEST_F(SwellingTest, ABurstHurtsWhoeverStandsBesideHim) {
    for (const Modification& upgrade : {modifications::Fattens(), modifications::Poisons()}) {
        EnemyFSM &first = AddAwake(kPlace, "enemy_johnny", 1), &second = AddAwake(kBeside, "enemy_johnny", 1);
        Strike(upgrade, first);
        ASSERT_TRUE(PassUntil(
            [&] {
                second.Object().SetPosition(first.Position() + kRight);  // a poisoned one runs away from him
                return first.Died();
            },
            5));
        EXPECT_TRUE(second.Died());
    }
}

TEST_F(SwellingTest, ABetterPotionGoesFromWeakToWeak) {
    const Modification potion = modifications::Poisons(true);
    const float reach = SettingsOf<PotionFatifyModSO>(potion).explosion.explosionRadius;
    EnemyFSM& first = AddAwake(kPlace, "enemy_johnny", 1);
    const auto at = [&](float reaches) { return kPlace + kRight * reach * reaches; };
    const EnemyFSM &second = AddAwake(at(0.8f), "enemy_johnny", 1),
                   &third = AddAwake(at(1.6f), "enemy_johnny", 1), &strong = AddAwake(at(0.8f) + kForward);
    const Breakable& crate = AddBox(kPlace + Vec3(1, 0.5f, 1.5f), Vec3(0.3f)).AddComponent<Pane>();
    Strike(potion, first);
    Pass(0.1f);
    EXPECT_FALSE(crate.Broken());
    float strongLost = 0;
    for (const auto& [bursts, next] :
         {std::pair<const EnemyFSM*, const EnemyFSM*>{&first, &second}, {&second, &third}}) {
        ASSERT_TRUE(PassUntil(
            [&, bursts] {
                if (!first.Died()) first.Object().SetPosition(kPlace);  // else he runs to the others
                return bursts->Died();
            },
            5));
        EXPECT_TRUE(crate.Broken());
        EXPECT_EQ(kTough - Health(strong), ++strongLost);
        Pass(0.1f);
        EXPECT_FALSE(next->Died()) << "he swells first";
    }
    EXPECT_TRUE(PassUntil([&] { return third.Died(); }, 5));
}

}  // namespace
}  // namespace game
