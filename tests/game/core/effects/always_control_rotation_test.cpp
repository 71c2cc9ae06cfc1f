#include "game/core/effects/always_control_rotation.h"

#include "engine/render/camera.h"
#include "game/character/camera_controller.h"
#include "support/world_test.h"

using namespace game;

namespace {
using Mode = AlwaysControlRotation::Mode;

// A camera at the end of a tilted arm that stands still, and a label on a turning parent.
class AlwaysControlRotationTest : public WorldTest {
protected:
    AlwaysControlRotationTest() {
        SceneObject& arm = Create("arm");
        arm.SetRotation(FromEuler({50, 0, 0}));
        SceneObject& camera = arm.AddChild("camera");
        camera.SetPosition({0, 10, -10});
        Camera& eye = camera.AddComponent<Camera>();
        Create("view")
            .AddComponent<CameraController2>([&](CameraController2& view) {
                view.armTransform = view.pivotTransform = &arm;
                view.cameraObj = &eye;
            })
            .SetEnabled(false);
        label = &parent.AddChild("label");
        label->SetLocalPosition({0, 2, 1});
    }
    void Add(Mode mode) {
        label->AddComponent<AlwaysControlRotation>(
            [=](AlwaysControlRotation& component) { component.mode = mode; });
        world.Tick();
    }

    SceneObject& parent = Create("parent");
    SceneObject* label;
};
}  // namespace

TEST_F(AlwaysControlRotationTest, KeepsItsOffsetAlongTheWorldAndLiesParallelToThePicture) {
    Add(Mode::Perpendicular);
    parent.SetRotation(Yaw(90));
    parent.SetLocalScale(2);
    parent.SetPosition({5, 0, 0});
    world.Tick();
    EXPECT_LT(glm::distance(label->Position(), Vec3(5, 4, 2)), 1e-4f);
    EXPECT_LT(Angle(label->Forward(), FromEuler({50, 0, 0}) * kForward), 0.1f);
}

TEST_F(AlwaysControlRotationTest, LooksAtTheCameraOrAway) {
    Add(Mode::LookAtCamera);
    const Vec3 toCamera = Vec3(0, 10, -10) - label->Position();
    EXPECT_LT(Angle(label->Forward(), toCamera), 0.1f);
    label->GetComponent<AlwaysControlRotation>()->mode = Mode::LookAtCameraReverse;
    world.Tick();
    EXPECT_LT(Angle(label->Forward(), -toCamera), 0.1f);
}
