#include "templates/projectiles/enemy_projectiles.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/flat_heights.h"
#include "game/projectiles/bullets.h"
#include "game/projectiles/grenades.h"
#include "game/projectiles/particles_overlap.h"
#include "game/spare/play/projectile_prediction.h"
#include "support/armed_hero_test.h"
#include "support/targets.h"

namespace game {
namespace {

class EnemyProjectilesTest : public ArmedHeroTest {
protected:
    static constexpr Vec3 kMuzzle{0, 0.8f, 5};

    // Along the floor, at whoever stands there.
    void ShootAt(Vec3 place, UnitRole mask) {
        Instantiate(kEnemyBullet, nullptr, {place + Vec3(0, 0.8f, 3)})
            .GetComponent<BulletProjectileBase>()
            ->Launch(nullptr, -kForward, 1, 10, mask);
    }
    BulletProjectileBase& Shoot(const Template& source, Vec3 direction, SceneObject* owner = nullptr,
                                float lifetime = 10) {
        auto& bullet = *Instantiate(source, nullptr, {kMuzzle}).GetComponent<BulletProjectileBase>();
        bullet.Launch(owner, direction, 1, 10, TargetMasks::Allies, lifetime);
        return bullet;
    }
    template <typename Kind>
    Kind& Lob(const Template& source, Vec3 from, Vec3 to, UnitRole mask = TargetMasks::Allies) {
        Kind& grenade = *Instantiate(source, nullptr, {from}).GetComponent<Kind>();
        grenade.LaunchWithDamage(nullptr, {.TargetPosition = to, .LaunchPoint = from}, 2, 8, mask);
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

// --- whom and when

TEST_F(EnemyProjectilesTest, WhomItHurts) {
    enum Victim { kHero, kDisguisedHero, kEnemy };
    struct Situation {
        const char* what;
        UnitRole mask;
        Victim victim;
        bool isHurt;
    };
    const Situation situations[] = {
        {"an enemy's, the hero", TargetMasks::Allies, kHero, true},
        {"an enemy's, the hero in disguise", TargetMasks::Allies, kDisguisedHero, true},
        {"an enemy's, another enemy", TargetMasks::Allies, kEnemy, false},
        {"a hacked turret's, the hero", UnitRole::Enemy, kHero, false},
        {"a hacked turret's, the hero in disguise", UnitRole::Enemy, kDisguisedHero, false},
        {"a hacked turret's, an enemy", UnitRole::Enemy, kEnemy, true},
    };
    Dummy& enemy = AddEnemy({20, 0, 0}, 100);
    const auto health = [&] { return Stats().Health() + enemy.GetDamageable().Health(); };
    for (const Situation& situation : situations)
        for (const bool thrown : {false, true}) {
            SCOPED_TRACE(std::string(situation.what) + (thrown ? ", grenade" : ", bullet"));
            PlayerTargetUnit::instance->Disguised = situation.victim == kDisguisedHero;
            const Vec3 place = situation.victim == kEnemy ? enemy.Position() : hero.Position();
            Stats().AddHealthArmor(100, 0);  // a weak hero would lose less
            const float before = health();
            if (thrown)
                Lob<GrenadeBase>(kEnemyGrenade, place + Vec3(1, 0, 4), place + kRight, situation.mask);
            else
                ShootAt(place, situation.mask);
            Pass(3);
            EXPECT_EQ(before - health(), !situation.isHurt ? 0 : thrown ? 2 : 1);
        }
}

TEST_F(EnemyProjectilesTest, ADropOfASprayWetsWhomItTouches) {
    SceneObject& can = Create("can");
    can.SetPosition({5, 1, 0});
    auto& drops = can.AddComponent<ParticleSystem>([](ParticleSystem& made) {
        made.startSpeed = 0;
        made.startLifetime = 100;
        made.playsWhenEnabled = false;
    });
    auto& spray = can.AddComponent<ParticlesOverlap>(
        [&](ParticlesOverlap& overlap) { overlap.particleSystem = &drops; });
    drops.Emit(1);
    constexpr float kBody = 0.4f;
    for (const auto& [distance, wet] : {std::pair(0.5f, true), {1.0f, false}})
        EXPECT_EQ(spray.Reaches(can.Position() + kForward * distance, kBody), wet) << distance;

    int touches = 0;
    spray.EventHit.Add(&hero, [&] { ++touches; });
    Pass(0.1f);
    EXPECT_EQ(touches, 0);
    Mover().Body().Teleport({5, 0, 0});
    Pass(0.1f);
    EXPECT_GT(touches, 0);
}

TEST_F(EnemyProjectilesTest, AGrenadeThatComesDownOnTheHeroDoesNotWait) {
    const float healthy = Stats().Health();
    const GrenadeBase& grenade = Lob<GrenadeBase>(kEnemyGrenade, {0, 0.5f, 4}, {0, 0, -0.5f});
    bool landed = false;
    EXPECT_LT(TimeUntil([&, held = Ref(&grenade)] {
                  landed |= held && held->Landed;
                  return Stats().Health() < healthy;
              }),
              1);
    EXPECT_FALSE(landed);
}

TEST_F(EnemyProjectilesTest, AGrenadeFliesPastEnemiesAndGivesWhoRunsOverItTime) {
    AddEnemy({10, 0, 0.3f});  // the grenade comes down through this enemy
    const Ref<GrenadeBase> grenade = &Lob<GrenadeBase>(kEnemyGrenade, {10, 0.5f, 4}, {10, 0, 0});
    ASSERT_LT(TimeUntil([&] { return !grenade || grenade->Landed; }), 2);
    ASSERT_TRUE(grenade);
    const float healthy = Stats().Health();
    Mover().Body().Teleport({10, 0, 0});
    Pass(0.3f);
    EXPECT_TRUE(grenade);
    EXPECT_EQ(Stats().Health(), healthy);
}

}  // namespace
}  // namespace game
