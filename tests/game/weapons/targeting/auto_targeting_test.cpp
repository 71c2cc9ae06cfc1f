#include "game/weapons/targeting/auto_targeting.h"
#include "game/base/math_ext.h"
#include "support/thrower_test.h"

namespace game {
namespace {

class AutoTargetingTest : public ThrowerTest {
protected:
    static constexpr float kWidth = 20, kReach = 10;  // degrees, units

    IHittable* Find(const IHittable* avoided = nullptr) {
        return AutoTargeting::FindTarget(kHand, kForward, masks::kWalls, avoided, UnitRole::Enemy, kWidth,
                                         kReach);
    }
};

TEST_F(AutoTargetingTest, WhomAShotPastTheTargetFinds) {
    struct Situation {
        const char* what;
        float distance, angle;
        void (*make)(Dummy& enemy);
        bool found;
    };
    const auto nothing = [](Dummy&) {};
    const Situation situations[] = {
        {"somebody beside its way", 5, 15, nothing, true},
        {"too far beside it", 5, 25, nothing, false},
        {"too far away", 11, 0, nothing, false},
        {"about to die", 5, 0, [](Dummy& enemy) { EnemyCollection::instance->AddToAlmostKilled(enemy); },
         false},
        {"asleep", 5, 0, [](Dummy& enemy) { enemy.SetEnabled(false); }, false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Dummy& enemy = AddEnemy(Yaw(situation.angle) * kForward * situation.distance);
        situation.make(enemy);
        EXPECT_EQ(Find() != nullptr, situation.found);
        EXPECT_EQ(Find(&enemy), nullptr) << "whom it shall avoid";
    }
}

TEST_F(AutoTargetingTest, ABossIsHitOnlyByWhatIsMeantForHim) {
    AddGuard({0, 0, 5}, "boss_ak", 5).Unstun();
    EXPECT_EQ(Find(), nullptr);
}

TEST_F(AutoTargetingTest, OfSeveralItFindsTheOneWhomItWouldMissLeast) {
    AddEnemy(Yaw(15) * kForward * 3.0f);
    Dummy& straight = AddEnemy(Yaw(-5) * kForward * 8.0f);
    AddEnemy(Yaw(10) * kForward * 5.0f);
    EXPECT_EQ(Find(), &straight);
    AddBox({-0.6f, 1, 6.5f}, {1, 2, 0.2f});
    EXPECT_NE(Find(), &straight) << "a wall hides him";
}

TEST_F(AutoTargetingTest, AShotJumpsToTheNearestThatItHasNotMet) {
    Dummy& first = AddEnemy({0, 0, 3});
    Dummy& second = AddEnemy({2, 0, 3});
    Dummy& third = AddEnemy({4, 0, 3});
    AddEnemy({6, 0, 3});
    AddBox({5, 1, 3}, {0.2f, 2, 2});  // a wall before the fourth enemy
    Dummy& dead = AddEnemy({0, 0, 4});
    dead.GetHit(HitType::Indirect, nullptr, 9, kZero);
    EnemyCollection::instance->AddToAlmostKilled(first);
    struct Situation {
        const char* what;
        int most;
        float reach;
        std::vector<IHittable*> way;
    };
    const Situation situations[] = {
        {"as far as it comes", 9, 4.5f, {&second, &third}},
        {"as often as it may", 1, 2.5f, {&second}},
        {"nobody is near enough", 9, 1.5f, {}},
    };
    for (const Situation& situation : situations)
        EXPECT_EQ(AutoTargeting::FindBounces(first, UnitRole::Enemy, situation.most, situation.reach),
                  situation.way)
            << situation.what;
}

}  // namespace
}  // namespace game
