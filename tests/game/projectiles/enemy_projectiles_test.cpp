#include "templates/projectiles/enemy_projectiles.h"
#include "game/base/math_ext.h"
#include "game/core/play/flat_heights.h"
#include "game/core/units/breakable.h"
#include "game/projectiles/bullets.h"
#include "game/projectiles/grenades.h"
#include "game/spare/play/projectile_prediction.h"
#include "support/hero_test.h"
#include "support/targets.h"

namespace game {
namespace {

class EnemyProjectilesTest : public HeroTest {
protected:
    static constexpr Vec3 kMuzzle{0, 0.8f, 5};

    EnemyProjectilesTest() { Pass(2); }  // until the hero can be hurt

    BulletProjectileBase& Shoot(const Template& source, Vec3 direction, SceneObject* owner = nullptr,
                                float lifetime = 10) {
        auto& bullet = *Instantiate(source, nullptr, {kMuzzle}).GetComponent<BulletProjectileBase>();
        bullet.Launch(owner, direction, 1, 10, TargetMasks::Allies, lifetime);
        return bullet;
    }
    template <typename Kind>
    Kind& Lob(const Template& source, Vec3 from, Vec3 to) {
        Kind& grenade = *Instantiate(source, nullptr, {from}).GetComponent<Kind>();
        grenade.LaunchWithDamage(nullptr, {.TargetPosition = to, .LaunchPoint = from}, 2, 8,
                                 TargetMasks::Allies);
        return grenade;
    }
};

TEST_F(EnemyProjectilesTest, BulletsHurtTheHeroAndEndAtTheFirstThing) {
    const float health = Stats().Health();
    for (const Template* kind : {&kEnemyBullet, &kSniperBullet, &kRobotBullet, &kTeslaBullet, &kEnemyLaser}) {
        SCOPED_TRACE(kind->name);
        const float before = Stats().Health();
        const Ref<BulletProjectileBase> bullet = &Shoot(*kind, -kForward);
        Pass(0.7f);
        EXPECT_EQ(Stats().Health(), before - 1);
        ASSERT_TRUE(bullet);
        EXPECT_FALSE(bullet->Enabled());
        Pass(3.2f);
        EXPECT_FALSE(bullet);
    }
    AddBox({0, 1, 2}, {4, 2, 0.3f});
    const float behindTheWall = Stats().Health();
    Shoot(kEnemyBullet, -kForward);
    Pass(1);
    EXPECT_EQ(Stats().Health(), behindTheWall);
    EXPECT_LT(behindTheWall, health);
}

TEST_F(EnemyProjectilesTest, BulletsFlyOverPits) {
    AddBox({0, 1.25f, 2.5f}, {4, 2.5f, 2}, layers::kIgnored);
    const float health = Stats().Health();
    Shoot(kEnemyBullet, -kForward);
    Pass(0.5f);
    EXPECT_EQ(Stats().Health(), health - 1);
}

TEST_F(EnemyProjectilesTest, BulletsSpareTheirOwnerAndBreakProps) {
    SceneObject& owner = AddBox(kMuzzle, {1, 1, 1});
    SceneObject& prop = AddBox({0, 0.8f, 2}, {0.4f, 1, 0.4f}, layers::kDefault);
    Pane& vase = prop.AddComponent<Pane>();
    const Ref<BulletProjectileBase> bullet = &Shoot(kEnemyBullet, -kForward, &owner);
    Pass(0.15f);
    EXPECT_TRUE(bullet->Enabled());
    Pass(0.4f);
    EXPECT_TRUE(vase.Broken());

    const Ref<BulletProjectileBase> lost = &Shoot(kEnemyBullet, kUp, &owner, 0.5f);
    Pass(0.6f);
    EXPECT_FALSE(lost);
}

TEST_F(EnemyProjectilesTest, WhatTheHeroSendsBackFliesOn) {
    BulletProjectileBase& bullet = Shoot(kEnemyBullet, -kForward);
    int hits = 0;
    Stats().EventPreDamage.Add(&hero, [&](HitType, Component* source, float& damage) {
        damage = 0;
        ++hits;
        auto& reflected = dynamic_cast<BulletProjectileBase&>(*source);
        reflected.SetAsReflected();
        reflected.TargetRoleMask = UnitRole::Enemy;
        reflected.SetConstantFlightDirection(kForward);
    });
    Pass(1);
    EXPECT_EQ(hits, 1);
    EXPECT_TRUE(bullet.Enabled());
    EXPECT_GT(bullet.Object().Position().z, 1);
}

TEST_F(EnemyProjectilesTest, AGrenadeLandsWhereItWasThrownAndHurtsWhoStaysInItsCircle) {
    for (const bool stays : {true, false}) {
        SCOPED_TRACE(stays ? "he stays" : "he runs");
        const float before = Stats().Health();
        // Enemies who throw aim a little below the hero's feet, too.
        const Vec3 goal = hero.Position() + Vec3(1.2f, -0.1f, 0);
        auto& grenade = Lob<GrenadeBase>(kEnemyGrenade, goal + Vec3(0, 1, 6), goal);
        int explosions = 0;
        Vec3 place{0};
        grenade.EventExploded.Add(&hero, [&] {
            ++explosions;
            place = grenade.Object().Position();
        });
        Pass(0.9f);
        ASSERT_TRUE(grenade.Landed);
        const SceneObject& circle = *grenade.Object().Find("Circle");
        EXPECT_TRUE(circle.ActiveInHierarchy());
        EXPECT_LT(glm::distance(ToXZ(circle.Position()), ToXZ(goal)), 0.01f);
        EXPECT_NEAR(circle.Position().y, flat::kLight, 0.01f) << "below it the floor covers it";
        if (!stays) Mover().Body().Teleport(goal + Vec3(6, 0, 0));
        Pass(1.5f);
        EXPECT_EQ(explosions, 1);
        EXPECT_LT(glm::distance(place, goal), 0.01f);
        EXPECT_EQ(Stats().Health(), stays ? before - 2 : before);
    }
}

TEST_F(EnemyProjectilesTest, AGrenadeThatMeetsTheHeroInTheAirExplodesOnHim) {
    const float before = Stats().Health();
    auto& grenade = Lob<MortarBomb>(kMortarBomb, {0, 0.8f, 4}, {0, 0.8f, -4});
    grenade.pathHeightMod = 0;
    const Ref<MortarBomb> watched = &grenade;
    Lob<GrenadeBoss>(kBossGrenade, {0, 0.5f, 3}, {0, 0.5f, 3});  // lands at once, where it is thrown from
    Pass(2);
    EXPECT_FALSE(watched);
    EXPECT_LT(Stats().Health(), before);
}

TEST_F(EnemyProjectilesTest, ABossesGrenadeTurnsHeadOverHeelsInTheAir) {
    const SceneObject& grenade = Lob<GrenadeBoss>(kBossGrenade, {6, 1, 0}, {6, 1, 10}).Object();
    float lowest = 1;
    for (int tick = 0; tick < 90; ++tick) {
        world.Tick();
        lowest = std::min(lowest, grenade.Up().y);
    }
    EXPECT_LT(lowest, -0.5f);
}

TEST_F(EnemyProjectilesTest, AThrowIsForeseen) {
    const auto add = [&]() -> Rigidbody& {
        SceneObject& stone = Create("stone");
        stone.SetPosition({8, 20, 8});
        Rigidbody& body = stone.AddComponent<Rigidbody>();
        body.SetDrag(0.5f);
        body.SetVelocity({3, 4, 0});
        return body;
    };
    auto& future = Create("future").AddComponent<ProjectilePredictionManager>();
    SceneObject& foreseen = add().Object();
    future.AddProjectile(foreseen);
    for (int i = 0; i < 50; ++i) future.TickTrajectory(Time::kPhysicsStep);
    const SceneObject& thrown = add().Object();
    Pass(1);
    EXPECT_LT(glm::distance(foreseen.Position(), thrown.Position()), 0.2f) << "a physics step";
    EXPECT_GT(foreseen.Position().x, 10);
}

}  // namespace
}  // namespace game
