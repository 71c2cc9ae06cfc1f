#include "game/weapons/player_projectiles/boomerang.h"

#include "game/base/math_ext.h"
#include "support/thrower_test.h"

namespace game {
namespace {

using BoomerangTest = ThrowerTest;

TEST_F(BoomerangTest, ComesBackWhateverItMet) {
    struct Case {
        const char* name;
        bool wall, second;
        int bounces;
    };
    for (const Case& now :
         {Case{"open field", false, false, 0}, Case{"before a wall", true, false, 0},
          Case{"another before the wall", true, true, 0}, Case{"it may glance off walls", true, false, 2}}) {
        const TableRow row(now.name);
        if (now.wall) AddBox({0, 1, 8}, {12, 3, 0.5f});
        if (now.second) AddBox({5, 1, 4}, {0.5f, 3, 8});
        EnemyFSM& first = AddEnemy({0, 0, 4});
        EnemyFSM* second = now.second ? &AddEnemy({2, 0, 6.5f}) : nullptr;
        auto& boomerang = Throw<PlayerProjectileBoomerang>(kBoomerang, {&first});
        boomerang.boomerangBouncesN = now.bounces;
        int caught = 0;
        boomerang.EventReturnedToPlayer.Add(&hero, [&](auto*) { ++caught; });
        Pass(9);
        EXPECT_TRUE(first.Died());
        if (second) EXPECT_TRUE(second->Died());
        EXPECT_EQ(caught, 1);
    }
}

// The boomerang touches the hero all the while, so that no new contact begins when it is back.
TEST_F(BoomerangTest, IsCaughtThatHardlyLeftHisHand) {
    AddBox({0, 1, 0.8f}, {3, 2, 0.4f});
    auto& boomerang = Throw<PlayerProjectileBoomerang>(kBoomerang, {&AddEnemy({0, 0, 0.4f})});
    int caught = 0;
    boomerang.EventReturnedToPlayer.Add(&hero, [&](auto*) { ++caught; });
    Pass(5);
    EXPECT_EQ(caught, 1);
}

// The usual boomerang spares enemies whom it passes on the way to its target.
TEST_F(BoomerangTest, OfASurvivorHitsEverybodyOnItsWay) {
    for (const bool survivor : {false, true}) {
        const TableRow row(survivor ? "a survivor's" : "the usual one");
        EnemyFSM& passed = AddEnemy({0, 0, 3}, 9);
        EnemyFSM& target = AddEnemy({0, 0, 6}, 9);
        Throw(survivor ? kSurvivalBoomerang : kBoomerang, {&target});
        ASSERT_LT(TimeUntil([&] { return target.GetDamageable().Health() < 9; }), 2);
        EXPECT_EQ(passed.GetDamageable().Health() < 9, survivor);
    }
}

// The boomerang flies up to a wall, and a little to the right. On its left may be a post and another wall.
TEST_F(BoomerangTest, WhereItGlancesOffTo) {
    constexpr Vec3 kFarAway{50, 1, 0};
    struct Situation {
        const char* what;
        Vec3 post;
        bool wall;
        float angle;  // degrees to the left of the way straight back
    };
    const Situation situations[] = {
        {"to the nearest wall", {-0.8f, 1, 2.4f}, true, 30},
        {"but not to one that it nearly touches", {0.05f, 1, 3.9f}, true, 75},
        {"like light when nothing is near", kFarAway, false, -6},
    };
    AddBox({0, 1, 5}, {8, 3, 0.2f});
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        AddBox(situation.post, {0.2f, 3, 0.2f});
        if (situation.wall) AddBox({-4, 1, 0}, {0.2f, 3, 10});
        world.Tick();
        auto& boomerang = ThrowAlong<PlayerProjectileBoomerang>(kBoomerang, {0.1f, 0, 1});
        boomerang.boomerangBouncesN = 1;
        const float before = YawAlong(ToXZ(boomerang.GetFlightDirection()));
        ASSERT_LT(
            TimeUntil([&] { return std::abs(YawAlong(ToXZ(boomerang.GetFlightDirection())) - before) > 20; }),
            1);
        EXPECT_NEAR(YawAlong(ToXZ(boomerang.GetFlightDirection())) - 180, situation.angle, 10);
    }
}

}  // namespace
}  // namespace game
