#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class CameraController2;
class UIBossFightLabel;

// Flies the camera of play to something worth seeing and back. Each stage ends with an event, whose listener
// starts the next stage.
class LevelIntro final : public Component {
public:
    Event<> EventCameraStartMove;
    Event<> EventCameraOnTarget;  // raised a little before the camera has come to rest
    Event<> EventTitleIsShowed;
    Event<> EventCameraAtHero;

    float targetScale = 0.5f;         // the camera's distance at the target, times its usual one
    float targetArmAngle = 40;        // degrees by which the arm leans there
    float baseCameraDistance = 1.5f;  // the camera's distance back at the hero, times its usual one
    float titleAppearTime = 0.8f;     // seconds from the title's coming to its fading

    void Init(CameraController2& cameraController);
    void PrepareToMove(float delay);
    void MoveToTarget(Vec3 target, float time);
    // Raises EventTitleIsShowed `delay` seconds after the title begins to fade.
    void ShowTitle(UIBossFightLabel& label, float delay);
    void MoveBackToHero(float time);

private:
    void Fly(Vec3 to, Vec3 armScale, float armAngle, float time, std::function<void()> onEnd);

    Ref<CameraController2> cameraController_;
    float baseCameraAngle_ = 0;
};

}  // namespace game
