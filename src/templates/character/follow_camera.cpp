#include "templates/character/follow_camera.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "game/character/camera_controller.h"

namespace game {
namespace {
constexpr float kDistance = 23.5f;  // metres from the hero; CameraController2 scales it
// Seconds that the camera lags behind; with more, the player would see too little of what lies ahead.
constexpr float kLag = 0.15f;
constexpr float kTilt = 54.7f;  // degrees that the camera looks down
constexpr float kAngle = 40;    // degrees from the lower to the upper edge of the picture
}  // namespace

void BuildFollowCamera(SceneObject& root) {
    SceneObject& arm = root.AddChild("Arm");
    arm.SetLocalRotation(FromEuler({kTilt, 0, 0}));
    SceneObject& pivot = arm.AddChild("Pivot");
    pivot.SetLocalPosition({0, 0, -kDistance});
    Camera& camera = pivot.AddChild("Camera").AddComponent<Camera>([](Camera& view) {
        view.fieldOfView = kAngle;
        view.leastAspect = 9 / 16.0f;  // a narrower screen still shows as much beside the hero
    });
    root.AddComponent<CameraController2>([&](CameraController2& controller) {
        controller.smoothSpeed = kLag;
        controller.armTransform = &arm;
        controller.pivotTransform = &pivot;
        controller.cameraObj = &camera;
    });
}

}  // namespace game
