#include "game/level_content/props/doors.h"

#include "engine/navigation/navigation.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "game/level_content/devices/blink_visualisation.h"
#include "support/furnished_floor.h"

// Which doors let the hero through.
namespace game {
namespace {

class DoorsTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kDoor{10, 0, 10};

    bool LetsHimThrough() {
        PutHero(kDoor - kForward * 1.5f);
        Steer({0, 0.2f}, 1);
        LetGo();
        return hero.Position().z > kDoor.z + 1;
    }
};

TEST_F(DoorsTest, AnElectricDoorIsOpenAsLongAsItHasNoPower) {
    auto& door = Put<ElectricDoor>("door", kDoor, R"({"lock": "power"})");
    const auto guardsGoRound = [&] {
        return Navigation::Current().CalculatePath(kDoor - kForward, kDoor + kForward).Length() > 2.1f;
    };
    EXPECT_FALSE(LetsHimThrough());
    EXPECT_TRUE(guardsGoRound());
    door.PowerOff();
    Pass(1);
    EXPECT_TRUE(LetsHimThrough());
    EXPECT_FALSE(guardsGoRound());
    EXPECT_EQ(door.tubeRenderers.front()->SharedMaterial(), door.powerOnMat) << "its lamps";
    door.PowerOn();
    Pass(1);
    EXPECT_FALSE(LetsHimThrough());
    EXPECT_TRUE(guardsGoRound());
}

TEST_F(DoorsTest, TheLockOfAnOpenedDoorLiesOnTheFloorAndNoLongerBlinks) {
    auto& door = Put<DoorScript>("door", kDoor);
    EXPECT_FALSE(LetsHimThrough());
    PutHero(kAway);
    door.Open();
    Pass(2);
    for (const Ref<Rigidbody>& part : door.lockParts) EXPECT_LT(part->Object().Position().y, 0.5f);
    EXPECT_FALSE(door.GetComponent<BlinkVisualisation>()->Enabled());
    EXPECT_TRUE(LetsHimThrough());
}

}  // namespace
}  // namespace game
