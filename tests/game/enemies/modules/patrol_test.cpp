#include <functional>

#include "engine/animation/animator.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/run_away.h"
#include "support/guarded_floor.h"

// How enemies walk their rounds, look about and run, and how fast.
namespace game {
namespace {

class PatrolTest : public GuardedFloor {
protected:
    PatrolTest() { PutHero({-50, 0, -50}); }
};

TEST_F(PatrolTest, WhereHePausesOnHisRound) {
    constexpr float kPause = 0.9f;  // seconds; a mere turn takes less
    const std::vector<Vec3> corners{{0, 0, 0}, {3, 0, 0}, {3, 0, 3}};
    for (const auto& [cycled, expected] : {std::pair(false, "0!12!10!12!"), {true, "0!120!120!1"}}) {
        const TableRow row(cycled ? "round and round" : "there and back");
        EnemyFSM& guard = AddGuard(corners[0], 90, corners);
        guard.GetComponent<PatrolModFSM>()->cycled = cycled;
        std::string passed;
        int at = -1;
        float stood = 0;
        for (int tick = 0; tick < 60 * Time::kTicksPerSecond && passed.size() < 11; ++tick) {
            const Vec3 before = guard.Position();
            world.Tick();
            const Vec3 step = guard.Position() - before;
            if (glm::length(step) > 1e-3f)
                ASSERT_LT(Angle(guard.Object().Forward(), step), 20) << "he looks elsewhere";
            const auto near = std::ranges::find_if(
                corners, [&](Vec3 corner) { return glm::distance(guard.Position(), corner) < 0.4f; });
            const int now = near == corners.end() ? -1 : static_cast<int>(near - corners.begin());
            if (now >= 0 && glm::length(step) < 1e-3f) stood += Time::Delta();
            if (now < 0 && at >= 0) {
                passed += std::to_string(at) + (stood > kPause ? "!" : "");
                stood = 0;
            }
            at = now;
        }
        EXPECT_EQ(passed, expected);
    }
}

TEST_F(PatrolTest, HisGazeSwingsToBothSidesAndRestsInTheMiddle) {
    EnemyFSM& guard = AddEnemy("enemy_visor", kZero, 30);
    float left = 0, right = 0;
    int still = 0;
    for (int tick = 0; tick < 10 * Time::kTicksPerSecond; ++tick) {
        world.Tick();
        const float side = DeltaAngle(30, ToEuler(guard.Object().Rotation()).y);
        left = std::min(left, side);
        right = std::max(right, side);
        still += std::abs(side) < 0.1f;
    }
    EXPECT_GT(right, 30);
    EXPECT_NEAR(left, -right, 1);
    EXPECT_GT(still, Time::kTicksPerSecond / 2);
}

TEST_F(PatrolTest, WhoRunsAwayStopsAtHisHidingPlace) {
    SceneObject& hidingPlace = Create("hiding place");
    hidingPlace.SetPosition({6, 0, 0});
    EnemyFSM& runner = AddEnemy("enemy_goldenrunner", kZero);
    runner.GetComponent<RunAwayModFSM>()->target = &hidingPlace;
    const auto isThere = [&] { return glm::distance(runner.Position(), hidingPlace.Position()) < 1.5f; };
    ASSERT_TRUE(PassUntil(isThere, 10));
    Pass(0.5f);
    EXPECT_FALSE(runner.GetComponent<Animator>()->IsInState("Walk"));
}

TEST_F(PatrolTest, WhoIsSlowedMovesHalfAsFast) {
    struct Situation {
        const char* what;
        const char* kind;
        std::vector<Vec3> round;
        float slowedAt;  // metres that the enemy has gone by then; -1: before he sets out
        std::function<void(EnemyFSM&)> starts;
    };
    const Situation situations[] = {
        {"walks his round", "enemy_johnny", {kZero, kForward * 30.0f}, 0.2f, [](EnemyFSM&) {}},
        {"looks into a noise",
         "enemy_johnny",
         {},
         0.2f,
         [](EnemyFSM& enemy) { dynamic_cast<HearingEnemyFSM&>(enemy).HearGuaranteed(kForward * 30.0f); }},
        {"runs at the hero", "enemy_melee", {}, -1, [this](EnemyFSM&) { PutHero(kForward * 6.8f); }},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        float seconds[2]{};
        for (const bool slowed : {false, true}) {
            const TableRow row(slowed ? "slowed" : "as usual");
            PutHero({-50, 0, -50});
            EnemyFSM& enemy = AddEnemy(situation.kind, kZero, 0, situation.round);
            Pass(0.1f);
            situation.starts(enemy);
            ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > situation.slowedAt; }));
            if (slowed) {
                EnemySlowBuff slime;
                slime.existTime = 60;
                slime.slowK = 0.5f;
                enemy.GetComponent<EnemyBuffHost>()->AddBuff(slime);
            }
            ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > 0.6f; }));
            const float from = enemy.Position().z;
            const double begun = Time::Now();
            ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > from + 1; }));
            seconds[slowed] = static_cast<float>(Time::Now() - begun);
        }
        EXPECT_NEAR(seconds[true] / seconds[false], 2, 0.3f);
    }
}

TEST_F(PatrolTest, ARoundCanBeExchangedForAShorterOne) {
    PutHero({-50, 0, -50});
    EnemyFSM& guard = AddGuard({0, 0, 0}, 0, {{0, 0, 0}, {0, 0, 2}, {0, 0, 4}});
    ASSERT_TRUE(PassUntil([&] { return guard.Position().z > 2.5f; }));
    guard.GetComponent<PatrolModFSM>()->SetNewPoints({{5, 0, 4}}, false);
    EXPECT_TRUE(PassUntil([&] { return glm::distance(guard.Position(), Vec3(5, 0, 4)) < 0.4f; }));
    Pass(3);
    EXPECT_LT(glm::distance(guard.Position(), Vec3(5, 0, 4)), 0.4f) << "he stands there";
}

TEST_F(PatrolTest, PlayMayBeStoppedTwiceAndGoesOnAfterwards) {
    PutHero({-50, 0, -50});
    HearingEnemyFSM& guard = dynamic_cast<HearingEnemyFSM&>(AddGuard(kZero));
    Pass(0.1f);
    guard.HearGuaranteed({8, 0, 0});
    ASSERT_TRUE(PassUntil([&] { return guard.Position().x > 1; }));
    Gameplay::going = false;
    Gameplay::EventStopped();
    Gameplay::EventStopped();
    const Vec3 stood = guard.Position();
    Pass(1);
    EXPECT_LT(glm::distance(guard.Position(), stood), 0.05f);
    Gameplay::going = true;
    Gameplay::EventResumed();
    EXPECT_TRUE(PassUntil([&] { return guard.Position().x > stood.x + 2; }, 5));
}

}  // namespace
}  // namespace game
