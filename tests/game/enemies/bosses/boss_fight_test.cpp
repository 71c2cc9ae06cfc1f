#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/character/held_weapon.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/enemy_arrow.h"
#include "game/enemies/bosses/mini_boss.h"
#include "game/enemies/bosses/robot_attacks.h"
#include "game/level_content/hazards/toxic.h"
#include "support/fight_test.h"

// What bosses and robots do about a hero who is near or far, strikes or shoots.
namespace game {
namespace {

class BossFightTest : public FightTest {
protected:
    ~BossFightTest() override {
        HeldWeapon::id.clear();
        HeldWeapon::hitType = HitType::Melee;
    }
    float Away(const EnemyFSM& boss) { return glm::distance(boss.Position(), hero.Position()); }
};

TEST_F(BossFightTest, AWalkingBossKeepsHisDistance) {
    enum class Way { Nearer, Stands, Farther };
    struct Situation {
        const char* what;
        float distance;
        bool stunned;
        Way way;
    };
    const Situation situations[] = {
        {"too near", 1.5f, false, Way::Farther},
        {"as he likes it", 4, false, Way::Stands},
        {"too far", 7.5f, false, Way::Nearer},
        {"stunned", 7.5f, true, Way::Stands},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        PutHero(kZero);
        EnemyFSM& boss = AddEnemy("boss_tesla", {0, 0, situation.distance}, 180);
        Pass(0.2f);
        if (situation.stunned) boss.Stun(HitType::Indirect, kZero);
        const float before = Away(boss);
        Pass(1);
        const float moved = Away(boss) - before;
        if (situation.way == Way::Nearer) EXPECT_LT(moved, -0.5f);
        if (situation.way == Way::Stands) EXPECT_NEAR(moved, 0, 0.2f);
        if (situation.way == Way::Farther) EXPECT_GT(moved, 0.5f);
        if (situation.stunned) {
            PutHero({2, 0, 0});
            Pass(1);
            EXPECT_NEAR(std::abs(ToEuler(boss.Object().Rotation()).y), 180, 1) << "he turns in his sleep";
            boss.Unstun();
            hits_ = 0;
            EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 5)) << "he sleeps on";
        }
        Destroy(boss.Object());
        world.Tick();
    }
}

TEST_F(BossFightTest, HeGoesOnForAMomentWhenHeLosesTheHeroAndThenSearches) {
    PutHero(kZero);
    EnemyFSM& boss = AddEnemy("boss_tesla", {0, 0, 4}, 180);
    ASSERT_TRUE(PassUntil([&] { return Attacks(boss); }, 1));
    Pass(0.2f);
    PutHero({0, 0, 60});
    Pass(1.3f);
    EXPECT_TRUE(Attacks(boss));
    Pass(0.4f);
    EXPECT_TRUE(Investigates(boss));
}

TEST_F(BossFightTest, ABulletDrawsAWalkingBossToWhoShotIt) {
    HeldWeapon::id = "weapon_bow";
    HeldWeapon::hitType = HitType::Projectile;
    PutHero({0, 0, -20});
    EnemyFSM& boss = AddEnemy("boss_tesla", kZero);
    Pass(0.2f);
    Strike(boss, 1);
    EXPECT_TRUE(Investigates(boss));
    Pass(2);
    EXPECT_LT(boss.Position().z, -2);
}

TEST_F(BossFightTest, ABladeThrowsARobotBackFromWhatItDoes) {
    HeldWeapon::id = "weapon_katana";
    HeldWeapon::hitType = HitType::Melee;
    PutHero(kZero);
    EnemyFSM& robot = AddEnemy("robot_red", {0, 0, 6}, 180);
    ASSERT_TRUE(PassUntil([&] { return Attacks(robot); }, 1));
    Strike(robot, 0.5f);
    EXPECT_TRUE(dynamic_cast<BossPhasesModFSM*>(robot.Current()));
    EXPECT_TRUE(PassUntil([&] { return Attacks(robot); }, 2)) << "it does not recover";
}

TEST_F(BossFightTest, EachRobotAnswersInItsWay) {
    struct Situation {
        const char* what;
        const char* kind;
        float distance;
        int hits;  // of the robot's first attack on a hero who stands still
    };
    const Situation situations[] = {
        {"grenades", "robot_red", 6, 4},
        {"it blows up", "robot_red", 3.5f, 1},
        {"two shotgun rounds, of which half passes him", "robot_yellow", 4, 4},
        {"four aimed bullets", "robot_blue", 4, 4},
        {"eight", "robot_purple", 4, 8},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        PutHero(kZero);
        EnemyFSM& robot = AddEnemy(situation.kind, {0, 0, situation.distance}, 180);
        hits_ = 0;
        double last = 0;
        int counted = 0;
        // Counts until the robot pauses.
        PassUntil(
            [&] {
                if (hits_ != counted) last = Time::Now();
                counted = hits_;
                return hits_ > 0 && Time::Now() - last > 0.7f;
            },
            8);
        EXPECT_EQ(hits_, situation.hits);
        Destroy(robot.Object());
        world.Tick();
    }
}

TEST_F(BossFightTest, NobodyRunsAwayFromARobotThatBlowsUp) {
    PutHero(kZero);
    EnemyFSM& robot = AddEnemy("robot_red", {0, 0, 3}, 180);
    const ParticleSystem& countdown = *robot.GetComponent<RedGrenadeBossAttackFSM>()->fxCircle;
    ASSERT_TRUE(PassUntil([&] { return countdown.IsPlaying(); }, 2)) << "nothing warns him";
    PutHero({0, 0, 50});
    Pass(0.9f);
    EXPECT_EQ(hits_, 0);
    Pass(0.2f);
    EXPECT_EQ(hits_, 1);
}

TEST_F(BossFightTest, TheBarrelsOfTheMiniBossTurnWhileHeShoots) {
    PutHero(kZero);
    EnemyFSM& boss = AddEnemy("boss_mini", {0, 0, 4}, 180);
    const SceneObject& barrels = boss.GetComponent<MiniBossFireAttackModFSM>()->barrelRotator->Object();
    const auto turn = [&] {
        const Quat before = barrels.LocalRotation();
        world.Tick();
        return Angle(before * kRight, barrels.LocalRotation() * kRight);
    };
    ASSERT_TRUE(PassUntil([&] { return hits_ > 2; }, 5));
    EXPECT_GT(turn(), 2);
    PutHero({0, 0, 60});
    Pass(4);
    EXPECT_EQ(turn(), 0);
}

TEST_F(BossFightTest, HeFleesToHisPlaceAndTurnsRoundThere) {
    PutHero({0, 0, -2});
    EnemyFSM& boss = AddEnemy("boss_ak", kZero, 180);
    boss.GetComponent<BossRunnerModFSM>()->bossPoints = {{{0, 0, 14}, Yaw(120)}};
    dynamic_cast<BossFSM&>(boss).StartFight();
    Pass(0.2f);
    Strike(boss);
    Pass(0.2f);
    EXPECT_GT(boss.Position().z, 0.5f) << "the blow does not throw him back";
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(boss); }, 4));
    EXPECT_NEAR(boss.Position().z, 14, 0.3f);
    EXPECT_NEAR(DeltaAngle(ToEuler(boss.Object().Rotation()).y, 120), 0, 15);
}

TEST_F(BossFightTest, EachPhaseHasARoundOfItsOwn) {
    PutHero({0, 0, -30});
    auto& boss = dynamic_cast<BossFSM&>(AddEnemy("boss_ak", kZero));
    boss.phasesType = BossBaseFSM::PhasesType::Patrol;
    boss.patrolPointsGroups = {{kZero, {6, 0, 0}}, {{0, 0, 20}, {-6, 0, 20}}};
    boss.GetComponent<BossRunnerModFSM>()->bossPoints = {{{0, 0, 20}}};
    world.Tick();
    boss.StartFight();
    EXPECT_TRUE(PassUntil([&] { return boss.Position().x > 5; }, 15));
    Strike(boss);
    EXPECT_TRUE(PassUntil([&] { return boss.Position().x < -5; }, 20));
    EXPECT_NEAR(boss.Position().z, 20, 0.5f);
}

TEST_F(BossFightTest, AnArrowPointsAtHimFromTheBeginningOfHisFightToItsEnd) {
    PutHero({0, 0, -20});
    EnemyFSM& boss = AddEnemy("boss_ak", kZero);
    const SceneObject& arrow = boss.Object().GetComponentInChildren<EnemyArrow>(true)->Object();
    BossFightController::instance->StartIntro();
    world.Tick();
    EXPECT_FALSE(arrow.ActiveSelf());
    BossFightController::instance->OnLevelStart();
    Pass(1);
    EXPECT_TRUE(arrow.ActiveSelf());
    Kill(boss);
    world.Tick(2);
    EXPECT_FALSE(arrow.ActiveSelf());
}

TEST_F(BossFightTest, AStreamBossLeavesPuddlesOnlyWhileHeFlees) {
    PutHero({0, 0, -2});
    auto& boss = dynamic_cast<BossStreamFSM&>(AddEnemy("boss_toxic", kZero, 180, {{0, 0, 12}, {30, 0, 12}}));
    boss.GetComponent<BossRunnerModFSM>()->bossPoints = {{{0, 0, 12}}};
    const auto puddles = [&] { return world.ActiveScene().FindAll<ToxicZone>().size(); };
    boss.StartFight();
    Pass(1);
    EXPECT_EQ(puddles(), 0u);
    Strike(boss);
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(boss); }, 4));
    EXPECT_GT(puddles(), 4u);
    Pass(5);
    EXPECT_GT(boss.Position().x, 3) << "he walks on";
    EXPECT_EQ(puddles(), 0u);
}

}  // namespace
}  // namespace game
