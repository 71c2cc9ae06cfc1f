#include "engine/physics/rigidbody.h"
#include "game/level_content/props/doors.h"
#include "game/modes/frozen/boss_door.h"
#include "game/modes/frozen/box_frozen.h"
#include "support/furnished_floor.h"

namespace game {
namespace {

class IceRoom : public FurnishedFloor {
protected:
    static constexpr Vec3 kBox{20, 0, 0};

    BoxFrozen& AddBox() {
        return Put<BoxFrozen>("ice_box", kBox, R"({"doorway": [[12, -1], [12, 1]], "range": 5})");
    }
};

TEST_F(IceRoom, ABoxLocksHimInUntilHeHasDrunkWhatIsInIt) {
    BoxFrozen& box = AddBox();
    box.SetActivationTime(1.5f, 0.5f);
    int drunk = 0;
    box.CoffeePicked.Add(&box, [&] { ++drunk; });
    const SceneObject& door = *box.electricDoor->doorTransform;
    const float shut = door.Position().y;
    const auto stand = [&](float distance) { return [=, this] { PutHero(kBox - kRight * distance); }; };
    const auto strike = [&] { box.GetHit(HitType::Melee, &Stats(), 1, kRight); };
    const struct {
        const char* what;
        std::function<void()> happens;
        float seconds;
        bool there, locked;
        int drunk;
    } moments[] = {
        {.what = "he comes in", .happens = stand(4.8f), .seconds = 1, .there = true, .locked = true},
        {.what = "he breaks it", .happens = strike, .locked = true},
        {.what = "the cup is still on its way", .happens = stand(0.3f), .seconds = 1.1f, .locked = true},
        {.what = "it has landed, and he may go", .happens = [] {}, .seconds = 1, .drunk = 1},
    };
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.what);
        moment.happens();
        Pass(moment.seconds);
        EXPECT_EQ(box.collider->Enabled(), moment.there);
        EXPECT_EQ(std::abs(door.Position().y - shut) < 0.1f, moment.locked);
        EXPECT_EQ(drunk, moment.drunk);
    }
}

TEST_F(IceRoom, OnlyTheHeroDrinksCoffee) {
    BoxFrozen& box = AddBox();
    int drunk = 0;
    box.CoffeePicked.Add(&box, [&] { ++drunk; });
    PutHero(kBox - kRight * 4.0f);
    Pass(0.5f);
    EnemyFSM& guard = AddGuard(kBox);
    box.GetHit(HitType::Melee, &Stats(), 1, kRight);
    Pass(2);
    guard.Object().SetPosition(kBox + kRight * 0.1f);
    Pass(0.2f);
    EXPECT_EQ(drunk, 0);
}

TEST_F(IceRoom, ARobotTakesTheLockOfItsColorAlong) {
    ElectricBossDoor& door = Put<ElectricBossDoor>("boss_door", {0, 0, 20}, R"({"locks": 3})");
    int opened = 0;
    door.AllLocksUnlocked.Add(&door, [&] { ++opened; });
    using enum LockColorType;
    door.SetLocks({Red, Green, Blue});
    for (int lock = 0; lock < 3; ++lock) door.ActivateNextLock();
    const auto seen = [&] {
        std::string colors;
        for (const ElectricBossDoor::Lock& lock : door.lockSchemes[2].Locks)
            if (lock.lockObj->ActiveSelf())
                colors += lock.IsSameColorScheme(Red) ? 'R' : lock.IsSameColorScheme(Green) ? 'G' : 'B';
        return colors;
    };
    const struct {
        const char* what;
        LockColorType robot;
        const char* left;
    } deaths[] = {{"the green one", Green, "RB"},
                  {"one without a lock", Yellow, "RB"},
                  {"the green one's brother", Green, "RB"},
                  {"the red one", Red, "B"},
                  {"the last", Blue, ""}};
    EXPECT_EQ(seen(), "RGB");
    for (const auto& death : deaths) {
        SCOPED_TRACE(death.what);
        EXPECT_EQ(opened, 0);
        door.UpdateLocks(death.robot);
        EXPECT_EQ(seen(), death.left);
    }
    EXPECT_EQ(opened, 1);
}

}  // namespace
}  // namespace game
