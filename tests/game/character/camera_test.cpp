#include "game/character/camera_controller.h"

#include "engine/render/camera.h"
#include "game/character/camera_mover.h"
#include "support/hero_test.h"

namespace game {
namespace {

class FollowCameraTest : public HeroTest {
protected:
    CameraController2& view = *CameraController2::instance;
    float Distance() { return view.armTransform->LocalScale().x; }
    Vec3 Eye() { return view.Object().Position(); }
    // Where the hero is seen: 0 to 1 from the lower left corner.
    Vec2 SeenAt() { return Vec2(view.cameraObj->WorldToViewportPoint(hero.Position() + kUp)); }
};

TEST_F(FollowCameraTest, TheHeroStaysInTheMiddleOfIt) {
    Touch();
    for (const Vec2 way : {Vec2(0, 0.1f), Vec2(0.1f, 0), Vec2(0, -0.1f), Vec2(-0.1f, -0.1f)}) {
        Drag(way);
        for (int i = 0; i < 90; ++i) {
            world.Tick();
            ASSERT_GT(SeenAt().x, 0.3f);
            ASSERT_LT(SeenAt().x, 0.7f);
            ASSERT_GT(SeenAt().y, 0.35f);
            ASSERT_LT(SeenAt().y, 0.65f);
        }
    }
}

TEST_F(FollowCameraTest, ItsDistanceEases) {
    view.InitialZoomOut(true);
    EXPECT_FLOAT_EQ(Distance(), 1.5f);
    Pass(1);
    EXPECT_FLOAT_EQ(Distance(), 1.5f);
    view.StartGame();
    Pass(2);
    EXPECT_NEAR(Distance(), 1, 0.01f);
    view.InitialZoomOut(false);
    Pass(0.1f);
    EXPECT_GT(Distance(), 1);
    EXPECT_LT(Distance(), 1.3f);
    Pass(2);
    EXPECT_NEAR(Distance(), 1.5f, 0.01f);
    view.DistanceMultiplier = 2;
    Pass(2);
    EXPECT_NEAR(Distance(), 3, 0.01f);
}

TEST_F(FollowCameraTest, LockedToAnAxisItGoesNowhereElse) {
    view.LockOnAxisX();
    Steer({0.1f, 0.1f}, 1);
    EXPECT_GT(Eye().x, 3);
    EXPECT_NEAR(Eye().z, 0, 0.01f);
}

TEST_F(FollowCameraTest, AnOpenShopFramesTheHero) {
    view.SetOnProposal(20, 2);
    Time::SetScale(0);
    world.Tick(2);
    EXPECT_FLOAT_EQ(Distance(), 2) << "from where it begins, it moves in no pause";
    Time::SetScale(1);
    world.Tick(2);
    EXPECT_NEAR(Distance(), view.proposalStart.distance, 0.001f);
    EXPECT_NEAR(ToEuler(view.armTransform->LocalRotation()).x, view.proposalStart.angle, 0.1f);
    view.StartGame();
    Pass(2);
    EXPECT_NEAR(Distance(), 1, 0.01f);
    EXPECT_NEAR(ToEuler(view.armTransform->LocalRotation()).x, view.TargetAngleX, 0.1f);
}

TEST_F(FollowCameraTest, ItLeavesTheShopWithoutAJump) {
    view.proposalStart.shift = {0, 0, -4};
    view.SetOnProposal(20, 1);
    Pass(1);
    const float before = SeenAt().y;
    view.StartGame();
    world.Tick();
    EXPECT_NEAR(SeenAt().y, before, 0.01f);
    Pass(2);
    EXPECT_GT(SeenAt().y, before + 0.05f);
}

TEST_F(FollowCameraTest, ItShowsSomethingElseAndComesBack) {
    CameraMover mover(view);
    std::vector<std::string> told;
    mover.MoveCameraToPositionStayAndBack(
        0.1f, {10, 0, 0}, 0.5f, [&] { told.push_back("there"); }, 1, 0.5f, [&] { told.push_back("back"); });
    mover.MoveCameraToPosition({-10, 0, 0}, 0, 0.1f, [&] { told.push_back("never"); });
    Pass(1.5f);
    EXPECT_TRUE(mover.IsMoving());
    EXPECT_NEAR(Eye().x, 10, 0.1f);
    EXPECT_EQ(told, std::vector<std::string>{"there"});
    Pass(2);
    EXPECT_EQ(told, (std::vector<std::string>{"there", "back"}));
    EXPECT_NEAR(Eye().x, 0, 0.1f);
    EXPECT_EQ(view.Target, &hero);
}

}  // namespace
}  // namespace game
