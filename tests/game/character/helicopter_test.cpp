#include "game/character/helicopter_anim.h"
#include "support/world_test.h"

using namespace game;

class HelicopterTest : public WorldTest {};

TEST_F(HelicopterTest, HoversUntilItFliesOff) {
    SceneObject& rotor = Create("rotor");
    HelicopterAnim& helicopter = Create("helicopter").AddComponent<HelicopterAnim>([&](HelicopterAnim& made) {
        made.floatAmplitude = 0.1f;
        made.rotorTransform = &rotor;
    });
    const Vec3 place{3, 2, 1};
    helicopter.Object().SetPosition(place);
    Pass(0.4f);
    const Vec3 hovers = helicopter.Object().Position();
    EXPECT_NE(hovers, place);
    EXPECT_LT(glm::distance(hovers, place), 0.4f);
    EXPECT_NE(rotor.Rotation(), kNoRotation);
    helicopter.FlyOff();
    Pass(5);
    EXPECT_GT(helicopter.Object().Position().y, 10);
}
