#include "game/enemies/brain/alert_enabler.h"
#include "support/bystander.h"
#include "support/guarded_floor.h"

// Whom an enemy goes for.
namespace game {
namespace {

class TargetsTest : public GuardedFloor {
protected:
    static constexpr Vec3 kFar{-50, 0, -50};

    Bystander& AddHostage(Vec3 place) { return Bystander::Add(Create("hostage"), place); }
    static bool GoesFor(const EnemyFSM& enemy, const ITarget* target) {
        return enemy.GetTargeting()->GetTarget() == target;
    }
};

TEST_F(TargetsTest, AGuardPrefersTheHero) {
    PutHero(kFar);
    EnemyFSM& guard = AddGuard(kZero);
    const Bystander& hostage = AddHostage({0, 0, 2});
    Pass(0.1f);
    EXPECT_TRUE(GoesFor(guard, &hostage));
    PutHero({0, 0, 5});
    Pass(0.1f);
    EXPECT_TRUE(GoesFor(guard, PlayerTargetUnit::instance.Get())) << "he comes into sight";
}

TEST_F(TargetsTest, AGuardDoesNotLookUpSteeply) {
    PutHero(kFar);
    for (const float height : {2.0f, 4.0f}) {
        EnemyFSM& guard = AddGuard(kZero);
        const Bystander& hostage = AddHostage({0, height, 3});
        Pass(0.1f);
        EXPECT_EQ(GoesFor(guard, &hostage), height < 3) << height;
        Destroy(hostage.Object());
        Destroy(guard.Object());
        Pass(0.1f);
    }
}

TEST_F(TargetsTest, AMortarReachesOverWallsAndTheAlarmTellsItWhereTheHeroIs) {
    AddBox({0, 1.5f, 1}, {6, 3, 0.2f});
    EnemyFSM& mortar = AddEnemy("enemy_mortar", kZero, 180);
    AlertEnabler& alarm = *AlertEnabler::instance;
    struct Situation {
        const char* what;
        float distance;
        bool alarm;
        bool aims;
    };
    for (const Situation& situation : {Situation{"within reach", 5, false, true},
                                       {"out of reach", 9, false, false},
                                       {"out of reach in an alarm", 40, true, true},
                                       {"after the alarm", 40, false, false}}) {
        SCOPED_TRACE(situation.what);
        if (situation.alarm)
            alarm.Alert(kZero);
        else
            alarm.DisableAlert();
        PutHero({0, 0, situation.distance});
        Pass(0.1f);
        EXPECT_EQ(Sees(mortar), situation.aims);
    }
}

TEST_F(TargetsTest, AZombieWantsTheNearestWhereverHeIs) {
    PutHero({0, 0, 40});
    AddBox({0, 1.5f, -2}, {6, 3, 0.2f});
    EnemyFSM& zombie = AddEnemy("enemy_zombie", kZero);
    Pass(0.1f);
    EXPECT_TRUE(GoesFor(zombie, PlayerTargetUnit::instance.Get()));
    Bystander& hostage = AddHostage({0, 0, -20});
    UnitsManager::instance->RemoveUnit(*PlayerTargetUnit::instance);
    Pass(0.1f);
    EXPECT_TRUE(GoesFor(zombie, &hostage)) << "the hero has left";
    UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance);
    zombie.GetTargeting()->ClearTarget();
    Pass(0.1f);
    EXPECT_TRUE(GoesFor(zombie, &hostage)) << "he is nearer";
}

}  // namespace
}  // namespace game
