#include "game/base/math_ext.h"
#include "game/level_content/hazards/trap_door.h"
#include "support/furnished_floor.h"

namespace game {
namespace {

using HatchTest = FurnishedFloor;

TEST_F(HatchTest, OpensForTheHeroAlone) {
    constexpr Vec3 kHatch{10, 0, 10};
    PutHero(kAway);
    TrapDoor& hatch = Put<TrapDoor>("hatch", kHatch);
    hatch.linkedDoor = &Put<TrapDoor>("hatch", kHatch + kForward * 10.0f);
    const auto isOpen = [&] { return Angle(hatch.flapL->Up(), kUp) > 45; };
    AddGuard(kHatch);
    Pass(0.25f);
    EXPECT_FALSE(isOpen());
    PutHero(kHatch);
    Pass(0.25f);
    EXPECT_TRUE(isOpen());
}

}  // namespace
}  // namespace game
