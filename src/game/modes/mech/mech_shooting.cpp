#include "game/modes/mech/mech_shooting.h"

#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_hijack_config.h"

namespace game {

// --- what the camera follows

void MechShootingCameraTargetController::Init() {
    target_ = &player_.Scene()->Create("MechShootingCameraTarget");
    Update();
    controller_.Target = target_;
}

void MechShootingCameraTargetController::Update() {
    target_->SetLocalScale(player_.LocalScale());
    target_->SetPosition(CalculateTargetPosition(player_.Position()));
}

Vec3 MechShootingCameraTargetController::CalculateTargetPosition(Vec3 playerPosition) const {
    const float part = std::clamp(shootingStart_.Aside(playerPosition) / config_.MoveExtent, -1.0f, 1.0f);
    return shootingStart_.WithAside(playerPosition, part * config_.CameraMoveExtent);
}

void MechShootingCameraTargetController::Stop() {
    if (!target_) return;
    controller_.Target = &player_;
    engine::Destroy(*target_);
    target_ = nullptr;
}

// --- the shake

void MechShootingCameraShake::Play() {
    if (cameraShakeParent_) throw Error("the camera shakes already");
    SceneObject& camera = cameraController_.cameraObj->Object();
    cameraParentBackup_ = camera.Parent();
    cameraShakeParent_ = &cameraParentBackup_->AddChild("MechShootingCameraShake");
    camera.SetParent(cameraShakeParent_.Get(), false);
    tween::PunchPosition(*cameraShakeParent_, kUp * 0.05f, 0.06f, 0).SetLoops(kEndless);
}

void MechShootingCameraShake::Stop() {
    if (!cameraShakeParent_) return;
    tween::Kill(cameraShakeParent_.Get());
    cameraController_.cameraObj->Object().SetParent(cameraParentBackup_.Get(), false);
    engine::Destroy(*cameraShakeParent_);
    cameraShakeParent_ = nullptr;
}

// --- the guns

MechShooting::MechShooting(Character& player, Mech& mech, const MechHijackConfig& config,
                           CameraController2& cameraController, const MechShootingStart& start)
    : mech_(mech),
      config_(config),
      cameraTargetController_(player.Object(), cameraController, config, start),
      cameraShake_(cameraController) {}

void MechShooting::Run() {
    cameraTargetController_.Init();
    for (size_t gun = 0; gun < config_.PlayerShotIntervals.size(); ++gun)
        mechShootingRoutines_.push_back(mech_.StartRoutine(FireGun(mech_, config_, gun)));
    mech_.SetShootingAnimationActive(true);
    cameraShake_.Play();
    audioEmitter_ = AudioManager::PlayAtTransform(AudioPlace::Mech_Shooting, mech_.Object(), kZero, true);
}

void MechShooting::Stop() {
    mech_.SetShootingAnimationActive(false);
    for (RoutineHandle& routine : mechShootingRoutines_) routine.Stop();
    mechShootingRoutines_.clear();
    cameraTargetController_.Stop();
    cameraShake_.Stop();
    AudioManager::Stop(audioEmitter_);
    audioEmitter_ = nullptr;
}

Routine MechShooting::FireGun(Mech& mech, const MechHijackConfig& config, size_t gunIndex) {
    float progress = 0;
    while (true) {
        co_await NextTick();
        progress = std::min(progress + Time::Delta() / config.PlayerShotIntervals[gunIndex], 1.0f);
        if (progress < 1) continue;
        mech.Shoot(gunIndex, config);
        progress = 0;
    }
}

}  // namespace game
