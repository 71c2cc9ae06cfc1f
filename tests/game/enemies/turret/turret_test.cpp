#include "game/enemies/turret/turret.h"

#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/turret/turret_modules.h"
#include "support/bystander.h"
#include "support/guarded_floor.h"
#include "support/targets.h"

namespace game {
namespace {

class TurretTest : public GuardedFloor {
protected:
    static constexpr Vec3 kPlace{0, 0, 20};
    static constexpr float kNever = 1e9f;

    TurretTest() { PutHero({0, 0, -40}); }

    // The turret sees 5.5 metres far, and points towards the side of the floor on which the hero is.
    TurrelFSM& AddTurret() { return *Place(*FindEnemyKind("turret"), kPlace, 180).GetComponent<TurrelFSM>(); }
    Bystander& AddSomebody(float distance, UnitRole role) {
        return Bystander::Add(Create("somebody"), kPlace - kForward * distance, role);
    }
    float SecondsUntilHit(const Bystander& victim, float longest) {
        const double start = Time::Now();
        return PassUntil([&] { return victim.hits > 0; }, longest) ? static_cast<float>(Time::Now() - start)
                                                                   : kNever;
    }
};

TEST_F(TurretTest, ShootsWhoStaysInItsCircleAfterAMoment) {
    struct Situation {
        const char* what;
        UnitRole role;
        float distance = 4;
        bool wall = false, going = true;
        float earliest = 0, latest = 0;  // of the first shot, as multiples of delayBeforeShoot; 0: none comes
    };
    const Situation situations[] = {
        {.what = "the hero", .role = UnitRole::Player, .earliest = 1, .latest = 2},
        {.what = "a hostage has five times as long to get away",
         .role = UnitRole::Hostage,
         .earliest = 5,
         .latest = 6},
        {.what = "its own people", .role = UnitRole::Enemy},
        {.what = "outside the circle", .role = UnitRole::Player, .distance = 6},
        {.what = "behind a wall", .role = UnitRole::Player, .wall = true},
        {.what = "while play is stopped", .role = UnitRole::Player, .going = false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        const TurrelFSM& turret = AddTurret();
        if (situation.wall) AddBox(kPlace - kForward * 2.0f, {4, 3, 0.3f});
        world.Tick(2);
        Bystander& victim = AddSomebody(situation.distance, situation.role);
        Pass(0.1f);
        Gameplay::going = situation.going;
        const float first = SecondsUntilHit(victim, 7) / turret.delayBeforeShoot;
        if (situation.latest == 0) {
            EXPECT_EQ(victim.hits, 0);
        } else {
            EXPECT_GT(first, situation.earliest - 0.1f);
            EXPECT_LT(first, situation.latest);
        }
        Gameplay::going = true;
    }
}

TEST_F(TurretTest, WhoComesBackHasTimeToLeaveAgain) {
    const TurrelFSM& turret = AddTurret();
    Bystander& victim = AddSomebody(4, UnitRole::Player);
    const Vec3 inside = victim.Position();
    for (int visit = 0; visit < 2; ++visit) {
        victim.Object().SetPosition(inside);
        EXPECT_NEAR(SecondsUntilHit(victim, 3), turret.delayBeforeShoot + 0.25f, 0.3f) << visit;
        victim.Object().SetPosition(kZero);
        Pass(2);
        victim.hits = 0;
    }
}

TEST_F(TurretTest, LetsGoOfWhoLeavesAndSweepsOnFromWhereItWas) {
    TurrelFSM& turret = AddTurret();
    const auto yaw = [&] { return DeltaAngle(180, ToEuler(turret.turrelObject->Rotation()).y); };
    const auto circle = [&] { return turret.visionCircle->renderer->SharedMaterial()->GetColor(); };
    float left = 0, right = 0;
    for (int tick = 0; tick < 6 * Time::kTicksPerSecond; ++tick) {
        world.Tick();
        left = std::min(left, yaw());
        right = std::max(right, yaw());
    }
    const float sweep = turret.Object().GetComponentInChildren<TurrelPatrolModule>()->maxAngleRotation;
    EXPECT_NEAR(left, -sweep / 2, 1);
    EXPECT_NEAR(right, sweep / 2, 1);

    Pass(0.5f);
    const float before = yaw();
    Bystander& victim = AddSomebody(4, UnitRole::Player);
    victim.Object().SetPosition(kPlace + kForward * 3.0f);
    Pass(0.4f);
    EXPECT_NEAR(std::abs(yaw()), 180, 1) << "it does not point at him";
    EXPECT_EQ(circle(), turret.agroColor);
    victim.Object().SetPosition(kZero);
    ASSERT_TRUE(PassUntil([&] { return std::abs(DeltaAngle(yaw(), before)) < 4; }, 1));
    Pass(0.3f);
    EXPECT_NEAR(yaw(), before, 4) << "it rests for a moment";
    EXPECT_TRUE(PassUntil([&] { return std::abs(yaw() - before) > 10; }, 3)) << "it sweeps no more";
    EXPECT_EQ(circle(), turret.calmColor);
    EXPECT_EQ(victim.hits, 0) << "he was away in time";
}

TEST_F(TurretTest, ShootsThroughGlassWhichBreaks) {
    AddTurret();
    Pane& pane = AddBox(kPlace - kForward * 2.0f, {4, 3, 0.1f}, layers::kGlass).AddComponent<Pane>();
    pane.only = BreakSource::FromShooting;
    Gameplay::enemyDamage = 3;
    const Bystander& victim = AddSomebody(4, UnitRole::Player);
    EXPECT_LT(SecondsUntilHit(victim, 3), kNever);
    Gameplay::enemyDamage = 1;
    EXPECT_TRUE(pane.Broken());
    EXPECT_EQ(victim.last.damage, 3) << "a harder contract";
    EXPECT_LT(victim.last.impulse.z, -1) << "he is pushed towards it";
}

TEST_F(TurretTest, FiresWithOneBarrelAndThenTheOther) {
    const TurrelShootingModule& gun = *AddTurret().GetComponent<TurrelShootingModule>();
    const Bystander& victim = AddSomebody(4, UnitRole::Player);
    std::string shots;
    while (victim.hits < 3) {
        const int before = victim.hits;
        world.Tick();
        if (victim.hits == before) continue;
        // The trace of the shot before has faded, so only the barrel that has just fired shows one.
        for (const auto& [barrel, name] : {std::pair(&gun.left, 'l'), std::pair(&gun.right, 'r')})
            if (barrel->trace->Enabled()) {
                shots += name;
                EXPECT_TRUE(barrel->shootEffect->IsPlaying());
            }
    }
    EXPECT_EQ(shots, "lrl");
}

TEST_F(TurretTest, NeedsPowerAndNoJammerToShoot) {
    ProtectHero();
    PutHero(kZero);
    TurrelFSM& turret = *Place(*FindEnemyKind("turret"), {0, 0, 4}, 180).GetComponent<TurrelFSM>();
    const auto shoots = [&] {
        hits_ = 0;
        Pass(2);
        return hits_ > 0;
    };
    EXPECT_TRUE(shoots());
    turret.JamOff();
    EXPECT_FALSE(shoots());
    turret.PowerOff();
    turret.JamOn();
    EXPECT_FALSE(shoots());
    turret.PowerOn();
    EXPECT_TRUE(shoots()) << "also when the hero never left";
    hero.GetComponent<Rigidbody>()->Teleport({0, 0, -30});
    EXPECT_FALSE(shoots());
    turret.DisableFlags(TurrelFSM::Powered);
    EXPECT_FALSE(turret.IsWorking());
    turret.EnableFlags(TurrelFSM::Powered);
    EXPECT_TRUE(turret.IsWorking());
}

}  // namespace
}  // namespace game
