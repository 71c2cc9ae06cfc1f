#include "game/base/math_ext.h"
#include "game/character/held_weapon.h"
#include "game/core/play/noise_silencer.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "support/targets.h"
#include "support/thrower_test.h"

namespace game {
namespace {

class ShotRulesTest : public ThrowerTest {
protected:
    ~ShotRulesTest() override { NoiseSilencer::silentWalking = true; }
};

// Three enemies stand in a row, in some cases with a wall between the first and the second.
TEST_F(ShotRulesTest, WhomAShotHitsOnItsWay) {
    constexpr int kNobody = -1;
    using Tune = void (*)(PlayerProjectile & shot);
    struct Situation {
        const char* what;
        int follows;
        bool wall;
        float health;
        Tune tune;
        const char* hit;
    };
    const Tune asItIs = [](PlayerProjectile&) {};
    const Tune short_ = [](PlayerProjectile& shot) {
        shot.ApplyModification(ProjectileModifyType::FlightTime, 0.05f);
    };
    const Tune piercing = [](PlayerProjectile& shot) {
        shot.ApplyModification(ProjectileModifyType::PiercingThroughEnemies, 1);
    };
    const Tune sharp = [](PlayerProjectile&) { HeldWeapon::canSlice = true; };
    const Situation situations[] = {
        {"the first that it touches", kNobody, false, 9, asItIs, "100"},
        {"the one that it follows, past the others", 2, false, 9, asItIs, "001"},
        {"also behind a wall", 2, true, 9, asItIs, "001"},
        {"unless it can fail", 2, true, 9, [](PlayerProjectile& shot) { shot.canFail = true; }, "000"},
        {"it is spent before it meets anybody", kNobody, false, 9, short_, "000"},
        {"but not while it follows somebody", 1, false, 9, short_, "010"},
        {"a piercing one goes on", kNobody, false, 9, piercing, "111"},
        {"also from the one that it followed", 1, false, 9, piercing, "011"},
        {"but not through walls", kNobody, true, 9, piercing, "100"},
        {"a sharp one cuts whom it kills", kNobody, false, 1, sharp, "111"},
        {"and ends in who lives on", kNobody, false, 9, sharp, "100"},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        std::vector<EnemyFSM*> row;
        for (const float z : {3.0f, 5.0f, 7.0f}) row.push_back(&AddEnemy({0, 0, z}, situation.health));
        SceneObject* wall = situation.wall ? &AddBox({0, 1, 4}, {4, 3, 0.2f}) : nullptr;
        world.Tick();
        const bool follows = situation.follows != kNobody;
        const Ref<PlayerProjectile> shot =
            follows ? &Throw(kHeroBullet, {row[static_cast<size_t>(situation.follows)]})
                    : &ThrowAlong(kHeroBullet, kForward);
        situation.tune(*shot);
        Pass(0.7f);
        std::string hit;
        for (const EnemyFSM* enemy : row)
            hit += enemy->GetDamageable().Health() < situation.health ? '1' : '0';
        EXPECT_EQ(hit, situation.hit);

        HeldWeapon::canSlice = false;
        for (EnemyFSM* enemy : row) Destroy(enemy->Object());
        if (wall) Destroy(*wall);
        if (shot) Destroy(shot->Object());
        world.Tick();
    }
}

TEST_F(ShotRulesTest, ItSparesWhomItWasToldToSpare) {
    EnemyFSM& spared = AddEnemy({0, 0, 3});
    EnemyFSM& next = AddEnemy({0, 0, 5});
    auto& shot = *Instantiate(kHeroBullet).GetComponent<PlayerProjectile>();
    shot.SetTargetRoleMask(UnitRole::Enemy);
    shot.LaunchToDirection(kHand, kForward, &spared, 10);
    Pass(0.5f);
    EXPECT_FALSE(spared.Died());
    EXPECT_TRUE(next.Died());
}

// The usual boomerang spares enemies whom it passes on the way to its target.
TEST_F(ShotRulesTest, TheBoomerangOfASurvivorHitsEverybodyOnItsWay) {
    for (const bool survivor : {false, true}) {
        SCOPED_TRACE(survivor);
        EnemyFSM& passed = AddEnemy({0, 0, 3}, 9);
        EnemyFSM& target = AddEnemy({0, 0, 6}, 9);
        const Ref<PlayerProjectile> boomerang = &Throw(survivor ? kSurvivalBoomerang : kBoomerang, {&target});
        ASSERT_LT(TimeUntil([&] { return target.GetDamageable().Health() < 9; }), 2);
        EXPECT_EQ(passed.GetDamageable().Health() < 9, survivor);
        Destroy(boomerang->Object());
        Destroy(passed.Object());
        Destroy(target.Object());
        world.Tick();
    }
}

TEST_F(ShotRulesTest, WhomItKillsItPushesAsHardAsItWasShot) {
    constexpr float kPush = 25;
    EnemyFSM& target = AddEnemy({0, 0, 3});
    Vec3 push{0};
    target.EventDeath().Add(&hero, [&](Component*, IHittable*, float, Vec3 impulse) { push = impulse; });
    Instantiate(kHeroBullet).GetComponent<PlayerProjectile>()->LaunchToTarget(kHand, &target, kPush);
    Pass(0.5f);
    EXPECT_NEAR(push.z, kPush, 1);
}

// The boomerang flies up to a wall, and a little to the right. On its left may be a post and another wall.
TEST_F(ShotRulesTest, WhereABoomerangGlancesOffTo) {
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
        SCOPED_TRACE(situation.what);
        SceneObject& post = AddBox(situation.post, {0.2f, 3, 0.2f});
        SceneObject* side = situation.wall ? &AddBox({-4, 1, 0}, {0.2f, 3, 10}) : nullptr;
        world.Tick();
        auto& boomerang = ThrowAlong<PlayerProjectileBoomerang>(kBoomerang, {0.1f, 0, 1});
        boomerang.boomerangBouncesN = 1;
        const float before = YawAlong(ToXZ(boomerang.GetFlightDirection()));
        ASSERT_LT(
            TimeUntil([&] { return std::abs(YawAlong(ToXZ(boomerang.GetFlightDirection())) - before) > 20; }),
            1);
        EXPECT_NEAR(YawAlong(ToXZ(boomerang.GetFlightDirection())) - 180, situation.angle, 10);
        Destroy(boomerang.Object());
        Destroy(post);
        if (side) Destroy(*side);
        world.Tick();
    }
}

TEST_F(ShotRulesTest, WhatItBreaksOnItsWayIsHeardUnlessTheHeroIsSilent) {
    int noises = 0;
    NoiseTransmitter::instance->eventNoise.Add(&hero, [&](Vec3, IHittable*) { ++noises; });
    for (const bool silent : {false, true}) {
        SCOPED_TRACE(silent);
        NoiseSilencer::silentWalking = silent;
        noises = 0;
        const Pane& vase = AddBox({0, 1, 3}, {0.4f, 1, 0.4f}, layers::kDefault).AddComponent<Pane>();
        ThrowAlong(kHeroBullet, kForward);
        Pass(0.5f);
        EXPECT_TRUE(vase.Broken());
        EXPECT_EQ(noises, silent ? 0 : 1);
        Destroy(vase.Object());
    }
}

}  // namespace
}  // namespace game
