#include "game/enemies/bosses/robot_boss.h"

#include "engine/animation/skeleton.h"
#include "engine/render/effects/particle_system.h"
#include "game/character/held_weapon.h"
#include "game/enemies/bosses/boss_fight.h"
#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/modules/wandering.h"

namespace game {
namespace {

class RobotsTest : public BossFight {};

TEST_F(RobotsTest, EachRobotAnswersInItsWay) {
    struct Situation {
        const char* what;
        const char* kind;
        float distance;
        int (*hits)(const EnemyFSM&);  // of the robot's first attack on a hero who stands still
    };
    const auto aimedBullets = [](const EnemyFSM& robot) {
        return robot.GetComponent<RobotTwoHandsAttackFSM>()->shootCount;
    };
    const Situation situations[] = {
        {"it throws grenades", "robot_red", 6,
         [](const EnemyFSM& robot) { return robot.GetComponent<RedGrenadeBossAttackFSM>()->shootCount; }},
        {"it blows up", "robot_red", 3.5f, [](const EnemyFSM&) { return 1; }},
        {"half of its pellets pass him", "robot_yellow", 4,
         [](const EnemyFSM& robot) {
             const auto& guns = *robot.GetComponent<RobotShotgunBossAttack>();
             return guns.shootCount * guns.shootBullets / 2;
         }},
        {"it aims each bullet", "robot_blue", 4, aimedBullets},
        {"so does this one", "robot_purple", 4, aimedBullets},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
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
        EXPECT_EQ(hits_, situation.hits(robot));
    }
}

TEST_F(RobotsTest, NobodyRunsAwayFromARobotThatBlowsUp) {
    PutHero(kZero);
    EnemyFSM& robot = AddEnemy("robot_red", {0, 0, 3.8f}, 180);
    const auto& attack = *robot.GetComponent<RedGrenadeBossAttackFSM>();
    ASSERT_TRUE(PassUntil([&] { return attack.fxCircle->IsPlaying(); }, 2)) << "nothing warns him";
    PutHero({0, 0, 50});
    Pass(attack.explodeStartDelay - 0.1f);
    EXPECT_EQ(hits_, 0);
    EXPECT_TRUE(PassUntil([&] { return hits_ == 1; }, 0.2f));
}

TEST_F(RobotsTest, ABladeThrowsARobotBackFromWhatItDoes) {
    HeldWeapon::id = "weapon_katana";
    HeldWeapon::hitType = HitType::Melee;
    PutHero(kZero);
    EnemyFSM& robot = AddEnemy("robot_red", {0, 0, 6}, 180);
    ASSERT_TRUE(PassUntil([&] { return Attacks(robot); }, 1));
    Strike(robot, 0.5f);
    EXPECT_TRUE(dynamic_cast<BossPhasesModFSM*>(robot.Current()));
    EXPECT_TRUE(PassUntil([&] { return Attacks(robot); }, 2)) << "it does not recover";
}

TEST_F(RobotsTest, ARobotRoundACornerFindsAPlaceFromWhereItHits) {
    AddCorner();
    PutHero({-0.75f, 0, 1.5f});
    AddEnemy("robot_green", {0.94f, 0, 5.13f}, 200);
    EXPECT_TRUE(HitsWhoHides());
}

TEST_F(RobotsTest, WhoThrowsOverWallsStaysWhereHeIs) {
    AddCorner();
    PutHero({-0.75f, 0, 1.5f});
    const EnemyFSM& robot = AddEnemy("robot_red", {0.3f, 0, 6}, 180);
    Pass(3);
    EXPECT_NEAR(robot.Position().z, 6, 0.1f);
}

// --- their end

// The door of the frozen base opens only after the robot's death.
TEST_F(RobotsTest, ARobotBreaksHoweverManyBulletsHitItAtOnce) {
    for (const bool panics : {false, true}) {
        EnemyFSM& robot = AddEnemy("robot_green", {0, 0, 8}, 180);
        world.Tick(2);
        bool broken = false;
        robot.EventDeath().Add(&robot, [&](auto&&...) { broken = true; });
        if (panics) robot.GetComponent<WanderingModFSM>()->Panic({0, 0, 20});
        for (const float damage : {1, 1, 99}) Strike(robot, damage);
        Pass(4);
        EXPECT_TRUE(broken) << panics;
    }
}

TEST_F(RobotsTest, ARobotFallsWhereThereIsRoom) {
    for (const std::vector<float>& sides : {std::vector{1.0f}, {-1.0f}, {1.0f, -1.0f}}) {
        const TableRow row(testing::PrintToString(sides));
        std::vector<SceneObject*> walls;
        for (const float side : sides) walls.push_back(&AddBox({0, 1, 8 + 1.3f * side}, {20, 2, 0.6f}));
        std::vector<EnemyFSM*> robots;
        for (int i = -2; i <= 2; ++i)
            robots.push_back(&AddEnemy("robot_green", {4 * static_cast<float>(i), 0, 8}, 180));
        world.Tick(2);
        for (EnemyFSM* robot : robots) Kill(*robot);
        Pass(4);
        for (const EnemyFSM* robot : robots) {
            const Vec3 head = robot->GetSkinHost()->Skeleton()[Bone::Head].Position();
            for (const float side : sides) EXPECT_LT((head.z - 8) * side, 1) << "his head is in the wall";
        }
    }
}

TEST_F(RobotsTest, ARobotDoesNotFallOnTheHero) {
    for (int i = 0; i < 6; ++i) {
        const TableRow row(std::to_string(i));
        EnemyFSM& robot = AddEnemy("robot_green", hero.Position() + kForward, 180);
        world.Tick(2);
        Kill(robot);
        Pass(1);
        EXPECT_GT(robot.GetSkinHost()->Skeleton()[Bone::Head].Position().z, hero.Position().z + 1);
    }
}

}  // namespace
}  // namespace game
