#include "engine/core/random.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/held_weapon.h"
#include "game/core/play/noise_silencer.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "support/targets.h"
#include "support/thrower_test.h"

namespace game {
namespace {

class HeroShotsTest : public ThrowerTest {
protected:
    ~HeroShotsTest() override { NoiseSilencer::silentWalking = true; }
};

TEST_F(HeroShotsTest, AKnifeSticksInTheBodyItKillsAndFallsWithIt) {
    EnemyFSM& guard = AddGuard({0, 0, 4});
    const Ref<PlayerProjectile> knife = &Throw(kKnife, {&guard});
    Pass(0.5f);
    ASSERT_TRUE(guard.Died());
    ASSERT_TRUE(knife);
    EXPECT_FALSE(knife->Enabled());
    EXPECT_TRUE(knife->Object().IsBelow(guard.Object()));
    const Vec3 hips = guard.GetSkinHost()->RootBone().Object().Position();
    Pass(1);
    EXPECT_LT(glm::distance(knife->Object().Position(), guard.GetSkinHost()->RootBone().Object().Position()),
              1.2f);
    EXPECT_GT(glm::distance(hips, guard.GetSkinHost()->RootBone().Object().Position()), 0.1f);
    Pass(5);
    EXPECT_FALSE(knife);
}

TEST_F(HeroShotsTest, WhoLivesOnWithAKnifeInHimStaysWhereHeStands) {
    constexpr Vec3 kPlace{0, 0, 4};
    for (const char* kind : {"enemy_johnny", "enemy_snipermode"}) {
        const TableRow row(kind);
        EnemyFSM& guard = AddGuard(kPlace, kind, 9);
        const Ref<PlayerProjectile> knife = &Throw(kKnife, {&guard});
        Pass(1);
        EXPECT_TRUE(knife && knife->Object().IsBelow(guard.Object()));
        EXPECT_LT(glm::distance(guard.Position(), kPlace), 0.1f);
    }
}

TEST_F(HeroShotsTest, AShurikenJumpsFromTargetToTarget) {
    const std::vector<EnemyFSM*> row{&AddEnemy({0, 0, 4}), &AddEnemy({3, 0, 6}), &AddEnemy({-2, 0, 8})};
    EnemyFSM& passedBy = AddEnemy({1.5f, 0, 5});
    Throw(kShuriken, row);
    Pass(2);
    for (const EnemyFSM* enemy : row) EXPECT_TRUE(enemy->Died());
    EXPECT_FALSE(passedBy.Died());
}

TEST_F(HeroShotsTest, AShurikenLeavesOutTargetsThatAreGone) {
    for (const size_t gone : {0, 1}) {
        SCOPED_TRACE(gone);
        const std::vector<EnemyFSM*> row{&AddEnemy({0, 0, 4}), &AddEnemy({3, 0, 6}), &AddEnemy({-3, 0, 6})};
        Throw(kShuriken, row);
        world.Tick(2);
        Destroy(row[gone]->Object());
        Pass(2);
        for (const EnemyFSM* enemy : row) EXPECT_TRUE(enemy == row[gone] || enemy->Died());
    }
}

TEST_F(HeroShotsTest, AKnifeWhoseTargetIsGoneFliesOnAsItFlew) {
    struct Case {
        const char* name;
        void (*end)(EnemyFSM& target);
    };
    for (const Case& now :
         {Case{"nothing is left of him", [](EnemyFSM& target) { Destroy(target.Object()); }},
          Case{"he changed sides",
               [](EnemyFSM& target) { EnemyCollection::instance->DestroyEnemyFsm(target); }}}) {
        const TableRow row(now.name);
        EnemyFSM& target = AddEnemy({6, 0, 0});
        const Ref<PlayerProjectile> knife = &Throw(kKnife, {&target});
        Pass(0.1f);
        now.end(target);
        Pass(1);
        ASSERT_TRUE(knife);
        EXPECT_GT(knife->Object().Position().x, 8);
        EXPECT_NEAR(knife->Object().Position().z, 0, 1);
    }
}

TEST_F(HeroShotsTest, WallsStopWhatHasNoTarget) {
    AddBox({0, 1, 5}, {10, 3, 0.4f});
    EnemyFSM& behind = AddEnemy({0, 0, 7});
    const Ref<PlayerProjectile> arrow = &ThrowAlong(kArrow, kForward);
    int stops = 0;
    arrow->EventHit.Add(&hero, [&](auto*, IHittable* unit) { stops += unit == nullptr; });
    Pass(1);
    EXPECT_EQ(stops, 1);
    EXPECT_NEAR(arrow->Object().Position().z, 4.4f, 0.2f);
    EXPECT_FALSE(behind.Died());

    PlayerProjectile& borer = ThrowAlong(kHeroBullet, kForward);
    borer.ApplyModification(ProjectileModifyType::PiercingThroughWalls, 1);
    Pass(1);
    EXPECT_TRUE(behind.Died());
}

// The hand of a hero who stands close to a wall reaches into it.
TEST_F(HeroShotsTest, WhatBeginsInAWallStaysBeforeIt) {
    AddBox({0, 1, 1}, {10, 3, 1});
    EnemyFSM& behind = AddEnemy({0, 0, 4});
    const Ref<PlayerProjectile> arrow = &ThrowAlong(kArrow, kForward, {0, 1, 0.8f});
    Pass(1);
    EXPECT_FALSE(behind.Died());
    EXPECT_LT(arrow->Object().Position().z, 0.5f);
}

TEST_F(HeroShotsTest, SparksFlyWhereAWallStopsAShot) {
    AddBox({0, 1, 5}, {10, 3, 0.4f});
    const MeshRenderer& bullet =
        *ThrowAlong(kHeroBullet, kForward).Object().GetComponentInChildren<MeshRenderer>();
    EXPECT_TRUE(bullet.Enabled());
    const auto sparksAtTheWall = [&] {
        return std::ranges::any_of(world.FindAll<ParticleSystem>(), [](const ParticleSystem* sparks) {
            return !sparks->Particles().empty() && std::abs(sparks->Particles()[0].position.z - 4.7f) < 0.3f;
        });
    };
    EXPECT_LT(TimeUntil(sparksAtTheWall, 1), 1);
    EXPECT_FALSE(bullet.Enabled()) << "it hangs in the air";
}

TEST_F(HeroShotsTest, ItFliesPastWhomItSpares) {
    EnemyFSM& friendly = AddEnemy({0, 0, 4});
    PlayerProjectile& arrow = ThrowAlong(kArrow, kForward);
    arrow.SetTargetRoleMask(UnitRole::Player);
    std::vector<IHittable*> spared;
    arrow.EventCantHit.Add(&hero, [&](auto*, IHittable* unit) { spared.push_back(unit); });
    Pass(0.6f);
    EXPECT_EQ(spared, std::vector<IHittable*>{&friendly});
    EXPECT_FALSE(friendly.Died());
    EXPECT_GT(arrow.Object().Position().z, 5);
}

TEST_F(HeroShotsTest, BouncesOffAsManyWallsAsItMay) {
    AddBox({0, 1, 5}, {10, 3, 0.4f});
    AddBox({0, 1, -5}, {10, 3, 0.4f});
    PlayerProjectile& bullet = ThrowAlong(kHeroBullet, Vec3(0.2f, 0, 1));
    bullet.ApplyModification(ProjectileModifyType::WallBounceN, 2);
    int stops = 0;
    bullet.EventHit.Add(&hero, [&](auto*, IHittable*) { ++stops; });
    EXPECT_LT(TimeUntil([&] { return bullet.GetFlightDirection().z < 0; }), 1);
    EXPECT_LT(TimeUntil([&] { return bullet.GetFlightDirection().z > 0; }), 1);
    EXPECT_GT(bullet.GetFlightDirection().x, 0);
    EXPECT_EQ(stops, 0);
    EXPECT_LT(TimeUntil([&] { return stops > 0; }), 1);
}

TEST_F(HeroShotsTest, AnArcRisesHalfWayAndComesDownOnTheTarget) {
    EnemyFSM& enemy = AddEnemy({0, 0, 10});
    PlayerProjectile& grenade = Throw(kArcingGrenade, {&enemy});
    float highest = 0;
    TimeUntil([&] {
        highest = std::max(highest, grenade.Object().Position().y);
        return enemy.Died();
    });
    EXPECT_TRUE(enemy.Died());
    EXPECT_NEAR(highest, kHand.y + 2, 0.05f);
}

TEST_F(HeroShotsTest, TakesOnlyTheStatsItHas) {
    PlayerProjectile& knife = ThrowAlong(kKnife, kForward);
    EXPECT_THROW(knife.ApplyModification(ProjectileModifyType::BoomerangBouncesN, 1), Error);
    EXPECT_THROW(knife.ApplyModification(ProjectileModifyType::FlightSpeed, 1), std::bad_any_cast);
    knife.ApplyModification(ProjectileModifyType::StayInWalls, 2);
    EXPECT_FALSE(knife.stayInWalls);

    auto& boomerang = ThrowAlong<PlayerProjectileBoomerang>(kBoomerang, kForward);
    const float speed = boomerang.FlightSpeed;
    boomerang.ApplyModification(ProjectileModifyType::FlightSpeed, 99.0f);
    boomerang.ApplyModification(ProjectileModifyType::BoomerangBouncesN, 3);
    EXPECT_EQ(boomerang.FlightSpeed, speed);
    EXPECT_EQ(boomerang.boomerangBouncesN, 3);
}

TEST_F(HeroShotsTest, WhoIsNoLongerFollowedIsNoLongerMarked) {
    EnemyFSM& first = AddEnemy({0, 0, 12});
    EnemyFSM& second = AddEnemy({3, 0, 12});
    PlayerProjectile& boomerang = Throw(kBoomerang, {&first});
    boomerang.SetTarget(&second);
    EXPECT_FALSE(IsMarked(first));
}

// Three enemies stand in a row, in some cases with a wall between the first and the second.
TEST_F(HeroShotsTest, WhomAShotHitsOnItsWay) {
    constexpr int kNobody = -1;
    using Tune = void (*)(PlayerProjectile& shot);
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
        const TableRow row(situation.what);
        std::vector<EnemyFSM*> enemies;
        for (const float z : {3.0f, 5.0f, 7.0f}) enemies.push_back(&AddEnemy({0, 0, z}, situation.health));
        if (situation.wall) AddBox({0, 1, 4}, {4, 3, 0.2f});
        world.Tick();
        const bool follows = situation.follows != kNobody;
        const Ref<PlayerProjectile> shot =
            follows ? &Throw(kHeroBullet, {enemies[static_cast<size_t>(situation.follows)]})
                    : &ThrowAlong(kHeroBullet, kForward);
        situation.tune(*shot);
        Pass(0.7f);
        std::string hit;
        for (const EnemyFSM* enemy : enemies)
            hit += enemy->GetDamageable().Health() < situation.health ? '1' : '0';
        EXPECT_EQ(hit, situation.hit);

        HeldWeapon::canSlice = false;
    }
}

TEST_F(HeroShotsTest, ItSparesWhomItWasToldToSpare) {
    EnemyFSM& spared = AddEnemy({0, 0, 3});
    EnemyFSM& next = AddEnemy({0, 0, 5});
    auto& shot = *Instantiate(kHeroBullet).GetComponent<PlayerProjectile>();
    shot.SetTargetRoleMask(UnitRole::Enemy);
    shot.LaunchToDirection(kHand, kForward, &spared, 10);
    Pass(0.5f);
    EXPECT_FALSE(spared.Died());
    EXPECT_TRUE(next.Died());
}

TEST_F(HeroShotsTest, WhomItKillsItPushesAsHardAsItWasShot) {
    constexpr float kPush = 25;
    EnemyFSM& target = AddEnemy({0, 0, 3});
    Vec3 push{0};
    target.EventDeath().Add(&hero, [&](Component*, IHittable*, float, Vec3 impulse) { push = impulse; });
    Instantiate(kHeroBullet).GetComponent<PlayerProjectile>()->LaunchToTarget(kHand, &target, kPush);
    Pass(0.5f);
    EXPECT_NEAR(push.z, kPush, 1);
}

TEST_F(HeroShotsTest, WhatItBreaksOnItsWayIsHeardUnlessTheHeroIsSilent) {
    int noises = 0;
    NoiseTransmitter::instance->eventNoise.Add(&hero, [&](Vec3, IHittable*) { ++noises; });
    for (const bool silent : {false, true}) {
        const TableRow row(silent ? "silent" : "as usual");
        NoiseSilencer::silentWalking = silent;
        noises = 0;
        const Pane& vase = AddBox({0, 1, 3}, {0.4f, 1, 0.4f}, layers::kDefault).AddComponent<Pane>();
        ThrowAlong(kHeroBullet, kForward);
        Pass(0.5f);
        EXPECT_TRUE(vase.Broken());
        EXPECT_EQ(noises, silent ? 0 : 1);
    }
}

class ThousandShots : public HeroShotsTest, public testing::WithParamInterface<const Template*> {};
INSTANTIATE_TEST_SUITE_P(Projectiles, ThousandShots,
                         testing::Values(&kKnife, &kArrow, &kShuriken, &kBoomerang, &kHeroBullet,
                                         &kArcingGrenade));

// An enemy at whom a deadly shot flies is marked, and the automatic attack ignores him. If he survives, for
// whatever reason, he must lose the mark.
TEST_P(ThousandShots, LeaveNoLivingEnemyMarked) {
    AddBox({0, 1, 9}, {20, 3, 0.4f});
    SCOPED_TRACE(GetParam()->name);
    AddBox({9, 1, 0}, {0.4f, 3, 20});
    std::vector<Ref<EnemyFSM>> enemies;
    for (int shot = 0; shot < 1000; ++shot) {
        std::erase_if(enemies, [](const auto& enemy) { return !enemy || enemy->Died(); });
        while (enemies.size() < 8)
            enemies.emplace_back(
                &AddEnemy({engine::Random::Range(-8.0f, 8.0f), 0, engine::Random::Range(-8.0f, 8.0f)},
                          static_cast<float>(engine::Random::Range(1, 4))));
        std::vector<EnemyFSM*> targets;
        for (int i = engine::Random::Range(1, 4); i > 0; --i)
            targets.push_back(enemies[static_cast<size_t>(engine::Random::Range(0, 8))].Get());
        PlayerProjectile& thrown = Throw(*GetParam(), targets);
        thrown.canFail = engine::Random::Chance(0.5f);
        if (engine::Random::Chance(0.1f)) Destroy(thrown.Object(), 0.1f);
        EnemyFSM& unlucky = *enemies[static_cast<size_t>(engine::Random::Range(0, 8))];
        if (engine::Random::Chance(0.3f)) unlucky.GetHit(HitType::Indirect, nullptr, 5, kUp);
        if (engine::Random::Chance(0.1f)) Destroy(unlucky.Object());
        world.Tick(3);
    }
    Pass(12);
    for (const Ref<EnemyFSM>& enemy : enemies)
        if (enemy && !enemy->Died()) EXPECT_FALSE(IsMarked(*enemy));
}

}  // namespace
}  // namespace game
