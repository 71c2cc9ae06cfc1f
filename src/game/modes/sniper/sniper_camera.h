#pragma once
#include <optional>

#include "game/base/singletons.h"
#include "game/character/camera_data.h"

namespace engine {
class Camera;
}

namespace game {

// Takes over the camera that follows the hero: it looks over his shoulder, then through his scope, and goes
// back after the fight.
class SniperCamera final : public SingletonMono<SniperCamera> {
public:
    float transitionTime = 0.7f;    // seconds in which the camera moves to another place
    float changingFovTime = 0.25f;  // seconds of the zoom into the scope
    float recoilTime = 0.3f;        // seconds up and down again

    // The spans are the whole angles, in degrees, by which the view can turn about the horizontal and the
    // vertical axis.
    void Init(const CameraData& aiming, float horizontalAngleSpan, float verticalAngleSpan, float aimingFov);
    void DeInit();  // lets the camera follow the hero again

    // The start and the direction of every shot.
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
    // The camera's place before the fight; empty outside of fights.
    std::optional<CameraData> originalCameraData_;
    Vec3 minBorder_{0}, maxBorder_{0};  // Euler angles
};

}  // namespace game
