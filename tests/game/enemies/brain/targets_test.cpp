#include "engine/navigation/navigation_obstacle.h"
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
        const TableRow row(std::to_string(height) + " metres up");
        EnemyFSM& guard = AddGuard(kZero);
        const Bystander& hostage = AddHostage({0, height, 3});
        Pass(0.1f);
        EXPECT_EQ(GoesFor(guard, &hostage), height < 3) << height;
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

TEST_F(TargetsTest, ZombiesKnowWhereEverybodyIsWhomTheyWant) {
    enum class Whom { Nobody, Hero, Other };
    struct Situation {
        const char* what;
        const char* kind;
        UnitRole role;  // of somebody who stands nearer than the hero, behind the zombie's back
        bool cut;       // whether nothing can walk to that somebody
        Whom whom;
    };
    const Situation situations[] = {
        {"a zombie takes the nearest", "enemy_zombie", UnitRole::Hostage, false, Whom::Other},
        {"a zombie spares his own kind", "enemy_zombie", UnitRole::Enemy, false, Whom::Hero},
        {"a friend of the hero takes enemies", "enemy_zombiefriend", UnitRole::Enemy, false, Whom::Other},
        {"a friend spares hostages", "enemy_zombiefriend", UnitRole::Hostage, false, Whom::Nobody},
        {"a friend cannot reach his enemy", "enemy_zombiefriend", UnitRole::Enemy, true, Whom::Nobody},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero({0, 0, 40});
        AddBox({0, 1.5f, -2}, {6, 3, 0.2f});
        Bystander& other = Bystander::Add(Create("other"), {0, 0, -12}, situation.role);
        if (situation.cut)
            other.Object().AddComponent<NavigationObstacle>(
                [](NavigationObstacle& gap) { gap.SetSize({12, 2, 12}); });
        EnemyFSM& zombie = AddEnemy(situation.kind, kZero);
        Pass(1);
        EXPECT_EQ(Attacks(zombie) && GoesFor(zombie, &other), situation.whom == Whom::Other);
        EXPECT_EQ(GoesFor(zombie, PlayerTargetUnit::instance.Get()), situation.whom == Whom::Hero);
        Pass(9);
        EXPECT_EQ(other.hits > 0, situation.whom == Whom::Other);
    }
}

TEST_F(TargetsTest, AZombieTurnsToTheNextWhenHisPreyIsGone) {
    PutHero({0, 0, 12});
    const EnemyFSM& zombie = AddEnemy("enemy_zombie", kZero);
    const Bystander& hostage = AddHostage({0, 0, -20});
    Pass(0.1f);
    EXPECT_TRUE(GoesFor(zombie, PlayerTargetUnit::instance.Get()));
    UnitsManager::instance->RemoveUnit(*PlayerTargetUnit::instance);
    Pass(0.1f);
    EXPECT_TRUE(GoesFor(zombie, &hostage));
}

}  // namespace
}  // namespace game
