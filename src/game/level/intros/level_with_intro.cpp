#include "game/level/intros/level_with_intro.h"

#include "game/character/camera_controller.h"
#include "game/level/intros/level_intro.h"
#include "game/widgets/animation_speed.h"

namespace game {
namespace {
constexpr float kFlightTime = 1.3f;  // seconds
}  // namespace

void LevelWithIntro::OnCreated() { cameraAnimation_ = &Object().AddComponent<LevelIntro>(); }

void LevelWithIntro::InitAndStart() {
    if (!InitTarget(targetPosition_)) {
        StartRoutine(EndAtOnce());
        return;
    }
    cameraController_ = CameraController2::instance;
    UIBossFightLabel::BossType type;
    std::string text;
    InitLabel(type, text);
    if (UIBossFightLabel::instance) UIBossFightLabel::instance->Init(type, text);

    LevelIntro& flight = *cameraAnimation_;
    flight.Init(*cameraController_);
    flight.EventCameraStartMove.AddOnce<&LevelWithIntro::BeginMove>(this);
    flight.EventCameraOnTarget.AddOnce<&LevelWithIntro::OnCameraOnTarget>(this);
    flight.EventTitleIsShowed.AddOnce<&LevelWithIntro::MoveToPlayer>(this);
    flight.EventCameraAtHero.AddOnce<&LevelWithIntro::CompleteAnimation>(this);
    flight.PrepareToMove(delay_);
}

// Waits a tick, so that a caller may add his listener after InitAndStart.
Routine LevelWithIntro::EndAtOnce() {
    co_await NextTick();
    EventIntroEnd();
}

void LevelWithIntro::ForceStopNextSteps() {
    LevelIntro& flight = *cameraAnimation_;
    flight.EventCameraStartMove.Remove<&LevelWithIntro::BeginMove>(this);
    flight.EventCameraOnTarget.Remove<&LevelWithIntro::OnCameraOnTarget>(this);
    flight.EventTitleIsShowed.Remove<&LevelWithIntro::MoveToPlayer>(this);
    flight.EventCameraAtHero.Remove<&LevelWithIntro::CompleteAnimation>(this);
}

void LevelWithIntro::BeginMove() {
    cameraController_->SetEnabled(false);
    cameraAnimation_->MoveToTarget(targetPosition_, kFlightTime * AnimationSpeedParameters::BossCameraK());
}

void LevelWithIntro::OnCameraOnTarget() { ShowTitle(); }

void LevelWithIntro::ShowTitle() {
    if (UIBossFightLabel::instance) cameraAnimation_->ShowTitle(*UIBossFightLabel::instance, titleTime_);
    TitleShown();
}

void LevelWithIntro::MoveToPlayer() {
    cameraAnimation_->MoveBackToHero(AnimationSpeedParameters::BossCameraK());
}

void LevelWithIntro::CompleteAnimation() {
    cameraController_->SetEnabled(true);
    EventIntroEnd();
}

}  // namespace game
