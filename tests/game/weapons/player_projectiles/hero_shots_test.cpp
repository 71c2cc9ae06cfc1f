#include "engine/core/random.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "support/thrower_test.h"

namespace game {
namespace {

class HeroShotsTest : public ThrowerTest {};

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
        SCOPED_TRACE(kind);
        EnemyFSM& guard = AddGuard(kPlace, kind, 9);
        const Ref<PlayerProjectile> knife = &Throw(kKnife, {&guard});
        Pass(1);
        EXPECT_TRUE(knife && knife->Object().IsBelow(guard.Object()));
        EXPECT_LT(glm::distance(guard.Position(), kPlace), 0.1f);
        Destroy(guard.Object());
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

TEST_F(HeroShotsTest, ABoomerangComesBackWhateverItMet) {
    struct Case {
        const char* name;
        bool wall, second;
        int bounces;
    };
    for (const Case& now :
         {Case{"open field", false, false, 0}, Case{"before a wall", true, false, 0},
          Case{"another before the wall", true, true, 0}, Case{"it may glance off walls", true, false, 2}}) {
        SCOPED_TRACE(now.name);
        SceneObject* wall = now.wall ? &AddBox({0, 1, 8}, {12, 3, 0.5f}) : nullptr;
        SceneObject* corner = now.second ? &AddBox({5, 1, 4}, {0.5f, 3, 8}) : nullptr;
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
        for (SceneObject* box : {wall, corner})
            if (box) Destroy(*box);
        Pass(0.1f);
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
        SCOPED_TRACE(now.name);
        EnemyFSM& target = AddEnemy({6, 0, 0});
        const Ref<PlayerProjectile> knife = &Throw(kKnife, {&target});
        Pass(0.1f);
        now.end(target);
        Pass(1);
        ASSERT_TRUE(knife);
        EXPECT_GT(knife->Object().Position().x, 8);
        EXPECT_NEAR(knife->Object().Position().z, 0, 1);
        Destroy(knife->Object());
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

// The boomerang touches the hero all the while, so that no new contact begins when it is back.
TEST_F(HeroShotsTest, ABoomerangIsCaughtThatHardlyLeftHisHand) {
    AddBox({0, 1, 0.8f}, {3, 2, 0.4f});
    auto& boomerang = Throw<PlayerProjectileBoomerang>(kBoomerang, {&AddEnemy({0, 0, 0.4f})});
    int caught = 0;
    boomerang.EventReturnedToPlayer.Add(&hero, [&](auto*) { ++caught; });
    Pass(5);
    EXPECT_EQ(caught, 1);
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
