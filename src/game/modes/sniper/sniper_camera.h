#pragma once
#include <optional>

#include "game/base/singletons.h"
#include "game/character/camera_data.h"

namespace engine {
class Camera;
}

namespace game {

// Borrows the camera that follows the hero: over his shoulder, through his scope, and back when the fight is
// over.
class SniperCamera final : public SingletonMono<SniperCamera> {
public:
    float transitionTime = 0.7f;    // seconds of a flight from place to place
    float changingFovTime = 0.25f;  // seconds of the zoom into the scope
    float recoilTime = 0.3f;        // seconds up and down again

    // The spans are those about the horizontal and the vertical axis, in degrees from border to border.
    void Init(const CameraData& aiming, float horizontalAngleSpan, float verticalAngleSpan, float aimingFov);
    void DeInit();  // also brings it back

    // Of every shot.
    static Vec3 GetPosition();
    static Vec3 GetDirection();

private:
    void ShowPlay(bool shown);
    void SwitchToPosition(const CameraData& data);
    void Turn(Vec2 degrees);
    void Recoil(bool headshot);
    void ZoomIn();
    void LeaveScope() { SwitchToPosition(*aimingCameraData_); }
    void ZoomTo(float fieldOfView, float seconds);
    void StopMoving();

    Ref<engine::Camera> camera_;
    Ref<SceneObject> pivot_;
    float aimingFov_ = 0;
    std::optional<CameraData> aimingCameraData_;
    std::optional<CameraData> originalCameraData_;  // while it is borrowed
    Vec3 minBorder_{0}, maxBorder_{0};              // Euler angles
};

}  // namespace game
