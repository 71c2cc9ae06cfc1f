#include "engine/render/effects/particle_system.h"
#include "game/character/player_target_unit.h"
#include "game/projectiles/bullets.h"
#include "game/projectiles/grenades.h"
#include "game/projectiles/particles_overlap.h"
#include "support/armed_hero_test.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

class BlastRulesTest : public ArmedHeroTest {
protected:
    BlastRulesTest() { Pass(2); }  // until the hero can be hurt

    void ShootAt(Vec3 place, UnitRole mask) {
        const Vec3 muzzle = place + Vec3(0, 0.8f, 3);
        Instantiate(kEnemyBullet, nullptr, {muzzle})
            .GetComponent<BulletProjectileBase>()
            ->Launch(nullptr, -kForward, 1, 10, mask);
    }
    GrenadeBase& Throw(Vec3 from, Vec3 to, UnitRole mask) {
        auto& grenade = *Instantiate(kEnemyGrenade, nullptr, {from}).GetComponent<GrenadeBase>();
        grenade.LaunchWithDamage(nullptr, {.TargetPosition = to, .LaunchPoint = from}, 1, 8, mask);
        return grenade;
    }
};

TEST_F(BlastRulesTest, WhomItHurts) {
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
            const float before = health();
            if (thrown)
                Throw(place + Vec3(1, 0, 4), place + Vec3(1, 0, 0), situation.mask);
            else
                ShootAt(place, situation.mask);
            Pass(3);
            EXPECT_EQ(health(), situation.isHurt ? before - 1 : before);
        }
}

TEST_F(BlastRulesTest, ADropOfASprayWetsWhomItTouches) {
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

TEST_F(BlastRulesTest, AGrenadeThatComesDownOnTheHeroDoesNotWait) {
    const float healthy = Stats().Health();
    const GrenadeBase& grenade = Throw({0, 0.5f, 4}, {0, 0, -0.5f}, TargetMasks::Allies);
    bool landed = false;
    EXPECT_LT(TimeUntil([&, held = Ref(&grenade)] {
                  landed |= held && held->Landed;
                  return Stats().Health() < healthy;
              }),
              1);
    EXPECT_FALSE(landed);
}

TEST_F(BlastRulesTest, AGrenadeFliesPastEnemiesAndGivesWhoRunsOverItTime) {
    AddEnemy({10, 0, 0.3f});  // the grenade comes down through this enemy
    const Ref<GrenadeBase> grenade = &Throw({10, 0.5f, 4}, {10, 0, 0}, TargetMasks::Allies);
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
