#pragma once
#include "game/base/singletons.h"

namespace engine {
class Camera;
}

namespace game {

// The camera of play. It stands at the end of an arm that leans over the followed object: the arm's scale is
// the distance, so three numbers describe the view: tilt, yaw and distance.
class CameraController2 final : public SingletonMono<CameraController2> {
public:
    // How the view frames the hero while the level's shop is open.
    struct Framing {
        Vec3 shift{0};   // metres, from the arm to the hero
        float angle;     // tilt in degrees
        float distance;  // scale of the arm
    };

    float smoothSpeed = 0.2f;  // seconds by which the camera lags behind its target
    float startDistanceK = 1;
    float startDistSpeed = 0.05f;  // fraction of the remaining zoom made in each tick, when play begins
    bool mainmenu = false;         // true: turns slowly around the hero instead of following him
    float mainmenuRotSpeed = 8;    // degrees a second
    float mainmenuDist = 1;
    Framing proposalStart{{0, 0, 0}, 40, 0.9f};
    Framing proposalShop{{0, 0, 0}, 40, 1.5f};
    Ref<SceneObject> armTransform, pivotTransform;
    Ref<Camera> cameraObj;

    Ref<SceneObject> Target;
    Vec3 TargetLocalOffset{0};     // in the target's space
    float TargetAngleX = 54.7f;    // tilt that the arm eases to, in degrees
    float AngleY = 0;              // yaw of the arm, in degrees
    float DistanceMultiplier = 1;  // factor on every distance

    void StartGame();
    void ChangeCamDistance(float distance, float speed);
    void ChangeCamDistance(float distance);  // at once
    void ResetCamDistance(float speed) { ChangeCamDistance(1, speed); }
    void InitialZoomOut(bool instant);
    void SetOnProposal(float cameraSpeed, float cameraDistance);
    void LockOnAxisX() { isLockedToXAxis_ = true; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnCameraFrame() override;

private:
    Vec3 CalculateArmScale(float distance) const { return Vec3(distance * DistanceMultiplier); }
    void TurnAround();
    void FrameProposal();
    void Follow();

    Vec3 positionVelocity_{0}, armPositionVelocity_{0}, armScaleVelocity_{0};
    Vec3 initialArmPosition_{0};
    float currentDistance_ = 1, targetDistance_ = 1;
    float distanceChangeSpeed_ = 0;  // fraction of the remaining zoom made in each tick
    float proposalCameraSpeed_ = 1;
    bool isLockedToXAxis_ = false;
    bool isOnProposal_ = false;
};

}  // namespace game
