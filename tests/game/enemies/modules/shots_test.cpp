#include <map>

#include "engine/animation/aim_solver.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/character/skin_host.h"
#include "game/core/units/breakable.h"
#include "game/core/units/hero_companion.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/spray_attack.h"
#include "game/projectiles/bullets.h"
#include "game/projectiles/grenades.h"
#include "support/fight_test.h"
#include "support/targets.h"

// Bullets and grenades of enemies: who sees and hears them, and where they go.
namespace game {
namespace {

class Drone final : public Component, public IHeroCompanion {};

class ShotsTest : public FightTest {};

TEST_F(ShotsTest, OneSeesWhoFires) {
    for (const char* kind :
         {"enemy_johnny", "enemy_johnny_icebase", "enemy_bouncer", "enemy_deckhand", "enemy_sniper",
          "enemy_withshield", "enemy_mortar", "boss_tesla", "robot_yellow"}) {
        SCOPED_TRACE(kind);
        PutHero({0, 0, 4});
        SceneObject& guard = AddEnemy(kind, kZero).Object();
        const auto flashes = [&] {
            return std::ranges::any_of(
                guard.GetComponentsInChildren<ParticleSystem>(),
                [](const ParticleSystem* flash) { return !flash->Particles().empty(); });
        };
        ASSERT_TRUE(PassUntil(flashes, 4));
        const LineRenderer* trace = guard.GetComponentInChildren<LineRenderer>(true);
        EXPECT_TRUE(!trace || trace->Enabled()) << "what hits at once leaves a trace";
        Destroy(guard);
        Pass(0.1f);
    }
}

TEST_F(ShotsTest, AGunPointsAtTheHeroUntilItsOwnerIsStunned) {
    PutHero({0, 0, 4});
    EnemyFSM& guard = AddGuard(kZero);
    AimSolver& aim = guard.GetSkinHost()->Aimer();
    ASSERT_TRUE(PassUntil([&] { return aim.Enabled(); }, 2));
    PutHero({1, 0, 3});
    Pass(0.1f);
    EXPECT_LT(glm::distance(aim.Target().Position(), PlayerTargetUnit::instance->HitBone().Position()), 0.1f);
    guard.Stun(HitType::Indirect, kZero);
    EXPECT_FALSE(aim.Enabled());
}

TEST_F(ShotsTest, AFightIsHeardByWhoeverStandsNear) {
    PutHero({0, 0, 4});
    AddGuard(kZero);
    const EnemyFSM& other = AddGuard({1.5f, 0, -0.5f}, 180);
    Pass(1);
    ASSERT_TRUE(OnHisRound(other));
    EXPECT_TRUE(PassUntil([&] { return Investigates(other); }, 20));
}

TEST_F(ShotsTest, ASniperAimsAheadOfWhoRuns) {
    constexpr float kAhead = 6;  // degrees
    for (const float side : {0.0f, 1.0f, -1.0f}) {
        SCOPED_TRACE(side);
        PutHero({0, 0, 8});
        SceneObject& sniper = AddEnemy("enemy_sniper", kZero).Object();
        Pass(0.7f);
        if (side != 0) {
            Touch();
            world.Tick();
            Drag({side * 0.3f, 0});
        }
        ASSERT_TRUE(PassUntil([&] { return !Flying<BulletProjectile>().empty(); }, 2));
        const BulletProjectile& bullet = *Flying<BulletProjectile>().front();
        const float ahead = DeltaAngle(YawAlong(ToXZ(hero.Position() - bullet.Object().Position())),
                                       YawAlong(ToXZ(bullet.GetFlightDirection())));
        EXPECT_NEAR(ahead, side * kAhead, 4);
        LetGo();
        Destroy(bullet.Object());
        Destroy(sniper);
        Pass(0.3f);
    }
}

TEST_F(ShotsTest, AShotBreaksTheWindowBeforeTheHero) {
    PutHero({0, 0, 4});
    Pane& pane = AddBox({0, 1, 2}, {2, 2, 0.1f}, layers::kGlass).AddComponent<Pane>();
    pane.only = BreakSource::FromShooting;
    AddGuard(kZero);
    EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 2));
    EXPECT_TRUE(pane.Broken());
}

TEST_F(ShotsTest, ABurstSparesWhoStandsBeforeItsMuzzle) {
    for (const float distance : {0.8f, 1.5f}) {
        PutHero({0, 0, distance});
        SceneObject& guard = AddEnemy("enemy_johnny_icebase", kZero).Object();
        hits_ = 0;
        Pass(3);
        EXPECT_EQ(hits_ > 0, distance > 1) << distance;
        Destroy(guard);
        Pass(0.1f);
    }
}

TEST_F(ShotsTest, FoamOfWhoIsSlowedCrawls) {
    float reach[2]{};
    for (const bool slowed : {false, true}) {
        PutHero({0, 0, 4});
        EnemyFSM& cleaner = AddEnemy("enemy_cleaner", kZero);
        Pass(0.05f);
        EnemySlowBuff slime;
        slime.existTime = 60;
        if (slowed) cleaner.GetComponent<EnemyBuffHost>()->AddBuff(slime);
        const auto& foam = *cleaner.GetComponent<SprayAttackModFSM>()->shootVfx;
        ASSERT_TRUE(PassUntil([&] { return !foam.Particles().empty(); }, 2));
        Pass(0.2f);
        for (const Particle& drop : foam.Particles())
            reach[slowed] = std::max(reach[slowed], drop.position.z);
        Destroy(cleaner.Object());
        Pass(0.1f);
    }
    EXPECT_LT(reach[true], 0.8f * reach[false]);
}

TEST_F(ShotsTest, WhatIsThrownFallsWhereTheHeroStood) {
    AlertEnabler::instance->alertTime = 100;
    struct Situation {
        const char* kind;
        float distance;
        bool alarm;  // tells him where the hero is, also when the hero has gone far away
    };
    for (const auto& [kind, distance, alarm] :
         {Situation{"enemy_demolition", 6, false}, {"enemy_mortar", 5, true}, {"enemy_mortar", 20, true}}) {
        SCOPED_TRACE(std::string(kind) + " from " + std::to_string(distance));
        const Vec3 stood{0, 0, distance};
        PutHero(stood);
        SceneObject& thrower = AddEnemy(kind, kZero).Object();
        if (alarm) AlertEnabler::instance->Alert(kZero);
        ASSERT_TRUE(PassUntil([&] { return !Flying<GrenadeBase>().empty(); }, 5));
        PutHero({-9, 0, distance});
        std::map<GrenadeBase*, Vec3> flew;
        int exploded = 0;
        bool first = true;
        for (int tick = 0; tick < 5 * Time::kTicksPerSecond; ++tick, world.Tick()) {
            std::map<GrenadeBase*, Vec3> flies;
            for (GrenadeBase* grenade : Flying<GrenadeBase>()) {
                const Vec3 place = flies[grenade] = grenade->Object().Position();
                if (const auto before = flew.find(grenade); before != flew.end()) {
                    ASSERT_LT(glm::distance(before->second, place), 1) << "it is thrown again";
                    continue;
                }
                grenade->EventExploded.Add(&Stats(), [&] { ++exploded; });
                if (std::exchange(first, false))
                    grenade->EventLanded.Add(&Stats(), [=, thrown = Time::Now()] {
                        EXPECT_LT(glm::distance(ToXZ(grenade->Object().Position()), ToXZ(stood)), 0.5f);
                        EXPECT_LT(Time::Now() - thrown, 2) << "what flies far flies fast";
                    });
            }
            flew = flies;
        }
        EXPECT_GE(exploded, 2);
        Destroy(thrower);
        Pass(3);
    }
}

TEST_F(ShotsTest, ABlowOfTheHeroScattersBombs) {
    PutHero({0, 0, -6});
    Component* const heroHimself = PlayerTargetUnit::instance.Get();
    Component* const drone = &Create().AddComponent<Drone>();
    struct Situation {
        const char* what;
        Component* by;
        float damage;
    };
    for (const auto& [what, by, damage] : {Situation{"the hero strikes", heroHimself, 1},
                                           {"the hero kills", heroHimself, 9},
                                           {"his drone strikes", drone, 1},
                                           {"a fire burns", nullptr, 1}}) {
        SCOPED_TRACE(what);
        EnemyFSM& carrier = AddEnemy("enemy_demolition", kZero);
        Pass(0.1f);
        carrier.GetHit(HitType::Indirect, by, damage, kZero);
        world.Tick();
        EXPECT_EQ(Flying<GrenadeBase>().size() > 1, by != nullptr);
        for (GrenadeBase* bomb : Flying<GrenadeBase>()) Destroy(bomb->Object());
        Destroy(carrier.Object());
        Pass(0.1f);
    }
}

}  // namespace
}  // namespace game
