#include "game/level/intros/level_intro.h"

#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/core/play/hero_place.h"
#include "game/ui/hud/boss_fight_label.h"

namespace game {
namespace {
constexpr float kNearlyThere = 0.85f;  // fraction of the flight after which the title may come
}  // namespace

void LevelIntro::Init(CameraController2& cameraController) {
    cameraController_ = &cameraController;
    baseCameraAngle_ = ToEuler(cameraController.armTransform->LocalRotation()).x;
}

void LevelIntro::PrepareToMove(float delay) {
    Sequence(this).AppendInterval(delay).AppendCallback([this] { EventCameraStartMove(); });
}

void LevelIntro::MoveToTarget(Vec3 target, float time) {
    Fly(target, {1, 1, targetScale}, targetArmAngle, time, nullptr);
    SingletonTimer::AddTimer(time * kNearlyThere, this, [this] { EventCameraOnTarget(); });
}

void LevelIntro::ShowTitle(UIBossFightLabel& label, float delay) {
    label.Appear();
    Sequence(this)
        .AppendInterval(titleAppearTime)
        .AppendCallback([label = Ref(&label)] {
            if (label) label->Fade();
        })
        .AppendInterval(delay)
        .AppendCallback([this] { EventTitleIsShowed(); });
}

void LevelIntro::MoveBackToHero(float time) {
    Fly(HeroPlace(), Vec3(baseCameraDistance), baseCameraAngle_, time, [this] {
        cameraController_->ChangeCamDistance(baseCameraDistance);
        EventCameraAtHero();
    });
}

void LevelIntro::Fly(Vec3 to, Vec3 armScale, float armAngle, float time, std::function<void()> onEnd) {
    SceneObject& arm = *cameraController_->armTransform;
    Sequence flight(this);
    flight.Append(tween::Move(cameraController_->Object(), to, time).SetEase(Ease::InOutExpo))
        .Join(tween::Scale(arm, armScale, time).SetEase(Ease::InOutExpo))
        .Join(tween::RotateLocal(arm, {armAngle, 0, 0}, time).SetEase(Ease::InOutExpo));
    if (onEnd) flight.AppendCallback(std::move(onEnd));
}

}  // namespace game
