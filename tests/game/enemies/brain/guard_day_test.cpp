#include <set>

#include "engine/animation/animator.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/base/math_ext.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/spray_attack.h"
#include "game/projectiles/grenades.h"
#include "support/guarded_floor.h"

// What happens to an ordinary guard, who looks 7.25 metres far and 25 degrees to each side.
namespace game {
namespace {

class GuardDayTest : public GuardedFloor {
protected:
    static constexpr float kLooksFar = 7.25f;
    static constexpr Vec3 kPost{10, 0, 10};

    Vec3 Before(float distance, float angle = 0) const { return kPost + Yaw(angle) * kForward * distance; }
    void Noise(Vec3 place) { NoiseTransmitter::RaiseNoise(place); }
    float FromPost(const EnemyFSM& guard) { return glm::distance(guard.Position(), kPost); }
};

TEST_F(GuardDayTest, HeSeesWhatStandsInHisConeAndNothingElse) {
    constexpr int kNoWall = -1;
    struct Situation {
        const char* what;
        float distance, angle;
        int wall;  // layer of what stands half way to the hero
        bool inSmoke;
        bool seen;
    };
    const Situation situations[] = {
        {"straight ahead", 3, 0, kNoWall, false, true},
        {"just inside the rim", kLooksFar - 0.1f, 0, kNoWall, false, true},
        {"just outside", kLooksFar + 0.1f, 0, kNoWall, false, false},
        {"at the left edge", 3, -23, kNoWall, false, true},
        {"past the left edge", 3, -27, kNoWall, false, false},
        {"past the right edge", 3, 27, kNoWall, false, false},
        {"behind him", 2, 180, kNoWall, false, false},
        {"behind a wall", 3, 0, layers::kWalls[0], false, false},
        {"behind a window", 3, 0, layers::kGlass, false, true},
        {"in smoke", 3, 0, kNoWall, true, false},
        {"behind smoke", 3, 0, layers::kSmoke, false, false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        EnemyFSM& guard = AddGuard(kPost);
        const Vec3 place = Before(situation.distance, situation.angle);
        if (situation.wall != kNoWall) AddBox(Before(situation.distance / 2), {1, 3, 0.1f}, situation.wall);
        PlayerTargetUnit::instance->SetInSmoke(situation.inSmoke);
        PutHero(place);
        Pass(0.1f);
        EXPECT_EQ(Sees(guard), situation.seen);
        EXPECT_EQ(Attacks(guard), situation.seen);

        PlayerTargetUnit::instance->SetInSmoke(false);
    }
}

TEST_F(GuardDayTest, ThereIsTimeToLeaveTheConeBeforeHeShoots) {
    PutHero(Before(4));
    EnemyFSM& guard = AddGuard(kPost);
    const float healthy = Stats().Health();
    ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 0.2f));
    Pass(0.6f);
    EXPECT_EQ(Stats().Health(), healthy);
    Pass(0.4f);
    EXPECT_LT(Stats().Health(), healthy);
}

TEST_F(GuardDayTest, HeGoesWhereHeSawTheHeroLastAndThenBackToHisPost) {
    PutHero(Before(4));
    EnemyFSM& guard = AddGuard(kPost);
    ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 1));
    PutHero(Before(9, 100));
    ASSERT_TRUE(PassUntil([&] { return Investigates(guard); }, 1));
    EXPECT_TRUE(PassUntil([&] { return FromPost(guard) > 3; }, 10)) << "he looks for him";
    PutHero({-50, 0, -50});
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(guard); }, 60));
    EXPECT_LT(FromPost(guard), 0.5f);
    EXPECT_NEAR(DeltaAngle(ToEuler(guard.Object().Rotation()).y, 0), 0, 100) << "he turned back";
}

TEST_F(GuardDayTest, HeLooksIntoANoiseThatReachesHimAndGoesOnWithHisRound) {
    PutHero({-50, 0, -50});
    EnemyFSM& guard = AddGuard(kPost);
    Pass(0.2f);
    Noise(Before(0.5f));
    EXPECT_TRUE(OnHisRound(guard)) << "his own steps";
    Noise(Before(2.2f, 90));
    EXPECT_TRUE(OnHisRound(guard)) << "too far";
    const Vec3 noise = Before(1.8f, 90);
    Noise(noise);
    ASSERT_TRUE(Investigates(guard));
    EXPECT_TRUE(PassUntil([&] { return glm::distance(guard.Position(), noise) < 2.3f; }, 10));
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(guard); }, 60));
    EXPECT_LT(FromPost(guard), 0.5f);
}

TEST_F(GuardDayTest, WhoFindsACorpseWakesTheOthers) {
    PutHero({-50, 0, -50});
    EnemyFSM& finder = AddGuard(kPost);
    EnemyFSM& faraway = AddGuard({-20, 0, -20}, 180);
    EnemyFSM& victim = AddGuard(Before(3), 0);
    Pass(0.5f);
    EXPECT_TRUE(OnHisRound(finder)) << "a living colleague is nothing new";
    Kill(victim);
    ASSERT_TRUE(PassUntil([&] { return Investigates(finder); }, 3));
    EXPECT_FALSE(AlertEnabler::IsEnabled()) << "there is time to stop him";
    ASSERT_TRUE(PassUntil([&] { return AlertEnabler::IsEnabled(); }, 5));
    EXPECT_TRUE(Investigates(faraway));
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(finder) && OnHisRound(faraway); }, 90));
    EXPECT_FALSE(AlertEnabler::IsEnabled());
    Pass(5);
    EXPECT_TRUE(OnHisRound(finder)) << "he knows this one";
}

TEST_F(GuardDayTest, HeGoesOnWithHisRoundWhereACorpseStoppedIt) {
    PutHero({-50, 0, -50});
    AlertEnabler::instance->hasAlert = false;
    EnemyFSM& guard = AddGuard(kPost, 90, {kPost, kPost + kRight * 30.0f});
    Pass(1);
    Noise(guard.Position() + kForward * 1.5f);  // an earlier interruption, at another place
    ASSERT_TRUE(Investigates(guard));
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(guard); }));
    ASSERT_TRUE(PassUntil([&] { return FromPost(guard) > 15; }));
    Kill(AddGuard(guard.Position() + kRight * 4.0f));
    ASSERT_TRUE(PassUntil([&] { return Investigates(guard); }, 2));
    const Vec3 found = guard.Position();
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(guard); }));
    EXPECT_LT(glm::distance(guard.Position(), found), 0.5f);
}

TEST_F(GuardDayTest, StunnedHeIsDeafAndBlindAndADeadOneStaysDead) {
    PutHero({-50, 0, -50});
    EnemyFSM& guard = AddGuard(kPost);
    Pass(0.2f);
    guard.Stun(HitType::Indirect, kZero);
    PutHero(Before(3));
    Noise(Before(3));
    guard.Alert(Before(3));
    Pass(1);
    EXPECT_FALSE(Sees(guard));
    EXPECT_TRUE(OnHisRound(guard));
    guard.Unstun();
    EXPECT_TRUE(PassUntil([&] { return Attacks(guard); }, 1));

    guard.Stun(HitType::Indirect, kZero);
    Kill(guard);
    Pass(0.1f);
    guard.Unstun();  // as a trap does that lets go of the dead guard late
    const float healthy = Stats().Health();
    Pass(3);
    EXPECT_FALSE(Sees(guard));
    EXPECT_FALSE(guard.Enabled());
    EXPECT_EQ(Stats().Health(), healthy);
}

TEST_F(GuardDayTest, WhoStandsLooksIntoTheSameTwoDirectionsWheneverHeIsDrawnAway) {
    PutHero({-50, 0, -50});
    constexpr float kBefore = 2.4f, kTurn = 2.6f;  // seconds: just before the guard turns, and while he does
    for (const float seconds : {1.0f, kBefore, kTurn, 3.7f}) {
        const TableRow row("drawn away after " + std::to_string(seconds) + " seconds");
        HearingEnemyFSM& guard = dynamic_cast<HearingEnemyFSM&>(AddGuard(kPost, 30));
        guard.GetComponent<PatrolModFSM>()->patrolMode = PatrolModFSM::PatrolMode::Rotation;
        Pass(seconds);
        guard.HearGuaranteed(Before(4, 200));
        EXPECT_EQ(guard.GetComponent<Animator>()->speed, 1) << "he runs as if he still turned";
        ASSERT_TRUE(PassUntil([&] { return OnHisRound(guard); }));
        Pass(1);
        std::set<int> directions;
        for (int i = 0; i < 80; ++i) {
            Pass(0.1f);
            if (guard.GetComponent<Animator>()->speed == 1)
                directions.insert(static_cast<int>(std::round(ToEuler(guard.Object().Rotation()).y)));
        }
        EXPECT_EQ(directions, (std::set{30, 120}));
    }
}

TEST_F(GuardDayTest, WhoLetsHisGazeSwingGoesOnWithoutAJerk) {
    PutHero({-50, 0, -50});
    for (const char* kind : {"enemy_sniper", "enemy_visor", "enemy_mortar"}) {
        const TableRow row(kind);
        HearingEnemyFSM& guard = dynamic_cast<HearingEnemyFSM&>(AddEnemy(kind, kPost));
        Pass(1.1f);
        guard.HearGuaranteed(Before(3, 70));
        ASSERT_TRUE(PassUntil([&] { return OnHisRound(guard); }));
        for (int i = 0; i < Time::kTicksPerSecond; ++i) {
            const float before = ToEuler(guard.Object().Rotation()).y;
            world.Tick();
            ASSERT_LT(std::abs(DeltaAngle(before, ToEuler(guard.Object().Rotation()).y)), 10);
        }
    }
}

TEST_F(GuardDayTest, WhoSpraysGoesOnWhileHisFoamSwingsAside) {
    PutHero(Before(3));
    EnemyFSM& guard = AddEnemy("enemy_cleaner", kPost);
    ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 1));
    Pass(0.1f);
    PutHero(Before(3, 20));
    const SceneObject& sight = guard.GetComponent<ConeAttackModFSM>()->cone->Object();
    const Vec3 aims = sight.Forward();
    bool lost = false;
    for (int tick = 0; tick < 270; ++tick) {
        world.Tick();
        lost |= !Sees(guard);
        ASSERT_TRUE(Attacks(guard)) << "after " << tick << " ticks";
        ASSERT_LT(Angle(sight.Forward(), aims), 5) << "what he sweeps stays marked";
    }
    EXPECT_TRUE(lost) << "he never looked past him";
}

TEST_F(GuardDayTest, WhoSpraysTurnsToTheHeroWhenHeComesToHisSenses) {
    PutHero(Before(3));
    EnemyFSM& guard = AddEnemy("enemy_cleaner", kPost);
    ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 1));
    Pass(0.1f);
    guard.Stun(HitType::Indirect, kZero);
    PutHero(Before(3, 90));
    Pass(0.1f);
    guard.Unstun();
    Pass(0.1f);
    EXPECT_LT(std::abs(DeltaAngle(ToEuler(guard.Object().Rotation()).y, 90)), 35);
}

TEST_F(GuardDayTest, FoamEndsAtWalls) {
    PutHero(Before(2));
    AddBox(Before(3), {20, 3, 0.4f}, layers::kWalls[0]);
    EnemyFSM& guard = AddEnemy("enemy_cleaner", kPost);
    ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 1));
    const ParticleSystem& stream = *guard.GetComponent<SprayAttackModFSM>()->shootVfx;
    float farthest = 0;
    for (int tick = 0; tick < 180; ++tick) {
        world.Tick();
        for (const Particle& drop : stream.Particles()) farthest = std::max(farthest, drop.position.z);
    }
    EXPECT_NEAR(farthest, Before(2.8f).z, 0.2f);
}

TEST_F(GuardDayTest, NobodyMakesTheTurnOfHisRoundInTheMidstOfAnAttack) {
    PutHero({-50, 0, -50});
    EnemyFSM& guard = AddEnemy("enemy_cleaner", kPost, 0, {kPost, Before(2)});
    Vec3 place{0};
    const auto stands = [&] { return std::exchange(place, guard.Position()) == guard.Position(); };
    ASSERT_TRUE(PassUntil([&] { return stands() && glm::distance(place, Before(2)) < 0.6f; }));
    Pass(0.5f);  // the guard waits there, and would turn back next
    PutHero(Before(5));
    ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 0.2f));
    for (int tick = 0; tick < 180; ++tick) {
        world.Tick();
        ASSERT_LT(std::abs(DeltaAngle(0, ToEuler(guard.Object().Rotation()).y)), 35) << tick;
    }
}

TEST_F(GuardDayTest, HisSightIsSeenAgainAfterAnAttackAndAStun) {
    for (const char* kind :
         {"enemy_johnny", "enemy_cleaner", "enemy_bouncer", "enemy_sniper", "enemy_demolition"}) {
        const TableRow row(kind);
        EnemyFSM& guard = AddEnemy(kind, kPost);
        const FieldOfView& sight = *guard.GetComponent<ConeAttackModFSM>()->cone;
        const auto straightOn = [&] { return Angle(sight.Object().Forward(), guard.Object().Forward()) < 1; };
        PutHero(Before(3));
        ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }));
        EXPECT_NEAR(sight.renderer->GetMesh()->LocalBounds().max.z, guard.GetTargeting()->GetDistance(),
                    0.1f);
        Pass(1.2f);
        PutHero({-50, 0, -50});
        ASSERT_TRUE(PassUntil([&] { return Investigates(guard); }));
        EXPECT_TRUE(sight.renderer->Enabled());
        EXPECT_TRUE(straightOn());
        ASSERT_TRUE(PassUntil([&] { return OnHisRound(guard); }));
        EXPECT_TRUE(sight.renderer->Enabled());
        guard.Stun(HitType::Indirect, kZero);
        EXPECT_FALSE(sight.renderer->Enabled());
        guard.Unstun();
        EXPECT_TRUE(sight.renderer->Enabled());
    }
}

TEST_F(GuardDayTest, ARingShowsHowFarSomeReachUnlessTheyAreStunned) {
    for (const char* kind : {"enemy_mortar", "enemy_zombieexploder"}) {
        const TableRow row(kind);
        EnemyFSM& enemy = AddEnemy(kind, kPost);
        Pass(0.1f);
        const RadiusDrawer& ring = *enemy.Object().GetComponentInChildren<RadiusDrawer>(true);
        EXPECT_TRUE(ring.Object().ActiveSelf());
        EXPECT_GT(ring.GetComponent<MeshRenderer>()->WorldBounds().Size().x, 4);
        enemy.Stun(HitType::Indirect, kZero);
        EXPECT_FALSE(ring.Object().ActiveSelf());
        enemy.Unstun();
        EXPECT_TRUE(ring.Object().ActiveSelf());
    }
}

TEST_F(GuardDayTest, HisSightIsSeenOnlyWhenNeitherIceNorSmokeHidesIt) {
    for (const char* order : {"SFsf", "SFfs", "FSsf", "FSfs"}) {
        EnemyFSM& guard = AddGuard(kPost);
        const Renderer& sight = *guard.GetComponent<ConeAttackModFSM>()->cone->renderer;
        bool inSmoke = false;
        for (const char change : std::string(order)) {
            if (change == 's' || change == 'S') guard.SetInSmoke(inSmoke = change == 'S');
            if (change == 'F') guard.Stun(HitType::Projectile, kUp);
            if (change == 'f') guard.Unstun();
            Pass(0.2f);
            EXPECT_EQ(sight.Enabled(), !inSmoke && !guard.Stunned()) << order << " at " << change;
        }
        Destroy(guard.Object());
        world.Tick();
    }
}

TEST_F(GuardDayTest, SmokeHidesHimAndWhatHeHoldsUnlessHeAttacks) {
    EnemyFSM& guard = AddEnemy("enemy_demolition", kPost);
    const auto held = [&] { return guard.Object().GetComponentInChildren<GrenadeBase>(true); };
    ASSERT_TRUE(PassUntil(held, 3));
    const auto expectSeen = [&](bool seen) {
        Pass(0.1f);
        EXPECT_EQ(guard.GetSkinHost()->BodyRenderer().Enabled(), seen);
        EXPECT_EQ(held()->Object().ActiveSelf(), seen);
        EXPECT_EQ(guard.IsTargetable(), seen);
    };
    guard.SetInSmoke(true);
    expectSeen(false);
    PutHero(Before(3));
    ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 1));
    expectSeen(true);
    PutHero({-50, 0, -50});
    ASSERT_TRUE(PassUntil([&] { return !Attacks(guard); }, 2));
    expectSeen(false);
    guard.SetInSmoke(false);
    expectSeen(true);
}

TEST_F(GuardDayTest, StunnedHeStandsStill) {
    struct Situation {
        const char* what;
        std::vector<Vec3> way;
        std::optional<Vec3> noise;
        bool turns;  // else the guard goes somewhere
    };
    const Situation situations[] = {
        {"as he walks", {kPost, Before(30)}, {}, false},
        {"as he turns", {kPost, Before(30, 180)}, {}, true},
        {"as he runs to a noise", {}, Before(30), false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero({-50, 0, -50});
        EnemyFSM& guard = AddGuard(kPost, 0, situation.way);
        Pass(0.1f);
        if (situation.noise) dynamic_cast<HearingEnemyFSM&>(guard).HearGuaranteed(*situation.noise);
        const auto goes = [&] {
            const Vec3 place = guard.Position();
            Pass(0.1f);
            return glm::distance(guard.Position(), place) > 0.02f;
        };
        const auto turns = [&] {
            const Vec3 facing = guard.Object().Forward();
            Pass(0.1f);
            return Angle(guard.Object().Forward(), facing) > 0.5f;
        };
        ASSERT_TRUE(situation.turns ? PassUntil(turns, 5) : PassUntil(goes, 5));
        guard.Stun(HitType::Indirect, kZero);
        world.Tick();
        EXPECT_FALSE(goes());
        EXPECT_FALSE(turns());
    }
}

TEST_F(GuardDayTest, HisLegsMoveWhenHeDoes) {
    for (const char* kind : {"enemy_johnny", "enemy_cleaner"}) {
        const TableRow row(kind);
        PutHero({-50, 0, -50});
        HearingEnemyFSM& guard =
            dynamic_cast<HearingEnemyFSM&>(AddEnemy(kind, kPost, 90, {kPost, kPost + kRight * 30.0f}));
        const auto moves = [&] {
            const Vec3 from = guard.Position();
            Pass(0.1f);
            return glm::distance(guard.Position(), from) > 0.05f;
        };
        const auto walks = [&] { return guard.GetComponent<Animator>()->IsInState("Walk"); };
        ASSERT_TRUE(PassUntil(moves));
        EXPECT_TRUE(walks());

        guard.Stun(HitType::Indirect, kZero);
        Pass(0.5f);
        EXPECT_FALSE(walks()) << "stunned";
        guard.Unstun();

        guard.HearGuaranteed(guard.Position() + kForward * 9.0f);
        ASSERT_TRUE(PassUntil(moves));
        EnemyFreezeBuff ice;
        ice.existTime = 0.5f;
        guard.GetComponent<EnemyBuffHost>()->AddBuff(ice);
        Pass(0.6f);
        ASSERT_TRUE(PassUntil(moves));
        EXPECT_TRUE(walks()) << "thawed";

        PutHero(guard.Position() + guard.Object().Forward() * 2.0f);
        ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }));
        Pass(0.5f);
        EXPECT_FALSE(walks()) << "attacking";
    }
}

TEST_F(GuardDayTest, HisConeGoesWithHimAlsoInSmoke) {
    EnemyFSM& guard = AddGuard(kPost);
    guard.SetInSmoke(true);
    Kill(guard);
    Pass(0.5f);
    guard.SetInSmoke(false);  // as the smoke does when the guard is no longer in it
    EXPECT_FALSE(guard.GetComponent<ConeAttackModFSM>()->cone->renderer->Enabled());
}

}  // namespace
}  // namespace game
