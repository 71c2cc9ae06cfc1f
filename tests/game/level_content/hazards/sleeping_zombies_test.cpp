#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level_content/hazards/zombie_doors.h"
#include "game/level_content/props/doors.h"
#include "support/furnished_floor.h"

// When zombies wake behind their doors and in their cages.
namespace game {
namespace {

class SleepingZombiesTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kDoor{10, 0, 10};

    // Whether the zombie is awake, and listed once among the level's enemies.
    static bool IsAwake(const EnemyFSM& zombie) {
        const auto& known = EnemyCollection::AllEnemies();
        return zombie.Enabled() && std::count(known.begin(), known.end(), &zombie) == 1;
    }
};

TEST_F(SleepingZombiesTest, TheirDoorOpensWhenTheHeroIsNearDuringTheAlarm) {
    struct Situation {
        const char* what;
        float distance;
        bool alarm;
        bool opens;
    };
    const Situation situations[] = {
        {"without an alarm", 5, false, false},
        {"near", 11.5f, true, true},
        {"too far", 12.5f, true, false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kAway);
        SceneObject& door = Put("zombie_door", kDoor, R"({"zombies": [[10, 14]]})");
        const ZombieFSM& zombie = *door.GetComponentInChildren<ZombieFSM>();
        Pass(0.2f);
        if (situation.alarm) AlertEnabler::instance->Alert(kAway);
        PutHero(kDoor - kForward * situation.distance);
        Pass(0.7f);
        EXPECT_EQ(door.GetComponent<ElectricDoor>()->IsOpened(), situation.opens);
        EXPECT_EQ(IsAwake(zombie), situation.opens);
        AlertEnabler::instance->DisableAlert();
    }
}

TEST_F(SleepingZombiesTest, ABossWakesWithWhoeverOpensHisDoor) {
    PutHero(kDoor - kForward * 5.0f);
    SceneObject& door = Put("zombie_door", kDoor, R"({"zombies": [[10, 14]], "boss": true})");
    const ZombieFSM& zombie = *door.GetComponentInChildren<ZombieFSM>();
    Pass(0.2f);
    AlertEnabler::instance->Alert(kAway);
    Pass(1);
    EXPECT_FALSE(IsAwake(zombie));
    door.GetComponent<ElectricDoor>()->PowerOff();
    EXPECT_TRUE(IsAwake(zombie));
}

TEST_F(SleepingZombiesTest, TheDeadDoNotWake) {
    PutHero(kAway);
    SceneObject& door = Put("zombie_door", kDoor, R"({"zombies": [[10, 14]]})");
    SceneObject& cage = Put("zombie_cage", kDoor + kRight * 5.0f);
    ZombieFSM* const zombies[] = {door.GetComponentInChildren<ZombieFSM>(),
                                  cage.GetComponentInChildren<ZombieFSM>()};
    Pass(0.2f);
    for (ZombieFSM* zombie : zombies) Kill(*zombie);
    Pass(0.2f);
    PutHero(kDoor - kForward * 5.0f);
    AlertEnabler::instance->Alert(kAway);
    Pass(1);
    for (const ZombieFSM* zombie : zombies) EXPECT_FALSE(IsAwake(*zombie));
}

}  // namespace
}  // namespace game
