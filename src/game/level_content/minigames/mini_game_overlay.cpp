#include "game/level_content/minigames/mini_game_overlay.h"

#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/store/key_value_store.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/character/steering.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/level_content/minigames/shade_and_blur.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kRiseTime = 0.35f;    // seconds
constexpr float kFingerReach = 5000;  // farther than the camera sees
constexpr float kTeachAgain = 3;      // seconds without a touch
}  // namespace

void MiniGameOverlay::OnCreated() {
    if (tutorial) tutorial->SetActive(false);
    allVisual->SetActive(false);
    camera->SetEnabled(false);
}

bool MiniGameOverlay::IsOpen() const { return allVisual->ActiveSelf(); }

void MiniGameOverlay::Open() {
    StopAllRoutines();
    tween::Kill(&Object());
    controlsEnabled_ = solved_ = false;
    if (tutorial) tutorial->SetActive(false);
    Object().SetPosition(SetY(Object().Position(), startOffsetY));
    UIShadeAndBlur::Appear();
    camera->SetEnabled(true);
    allVisual->SetActive(true);
}

void MiniGameOverlay::Close() {
    allVisual->SetActive(false);
    camera->SetEnabled(false);
    controlsEnabled_ = false;
    UIShadeAndBlur::Disappear();
}

Routine MiniGameOverlay::RiseIn() {
    PlayUiSound(AudioPlace::UI_Roll);
    SingletonHaptic::ForceHaptic(HapticType::Selection);
    tween::Move(Object(), tween::Axis::Y, 0, kRiseTime).SetEase(Ease::OutBack);
    co_await Seconds(kRiseTime);
}

Routine MiniGameOverlay::RiseAndTeach(const char* taughtKey, Routine lesson) {
    const bool isTaught = KeyValueStore::Shared().Get(taughtKey, 0) != 0;
    co_await RiseIn();
    controlsEnabled_ = true;
    if (!isTaught) tutorialRoutine_ = StartRoutine(std::move(lesson));
}

Routine MiniGameOverlay::TeachAgain(std::function<bool()> isBusy, std::function<void(bool)> show) {
    for (float idle = 0; IsOpen(); co_await NextTick()) {
        idle = Input::MouseHeld() || isBusy() ? 0 : idle + Time::Delta();
        if (idle < kTeachAgain) continue;
        show(true);
        co_await Until([] { return Input::MouseDown(); });
        show(false);
        idle = 0;
    }
}

Routine MiniGameOverlay::SinkOut(float seconds) {
    tween::Move(Object(), tween::Axis::Y, startOffsetY, seconds).SetEase(Ease::InBack);
    co_await Seconds(seconds);
    Close();
    EventWinAnimationFinished();
}

void MiniGameOverlay::BeginWin() {
    tutorialRoutine_.Stop();
    if (tutorial) tutorial->SetActive(false);
    controlsEnabled_ = false;
    solved_ = true;
    SingletonHaptic::ForceHaptic(HapticType::Selection);
}

void MiniGameOverlay::Quit() {
    if (!IsOpen() || solved_) return;
    StopAllRoutines();
    PlayUiSound(AudioPlace::UI_Result_MoneyFall);
    Close();
    EventClosed();
}

void MiniGameOverlay::OnFrame() {
    if (!IsOpen() || solved_) return;
    // The hero may have died as the overlay opened. Closing gives the player the controls back, so it must
    // come before EventDeath, whose handlers take them away.
    if (PlayerStatsHandler::instance && PlayerStatsHandler::instance->Dead()) return Quit();
    if (closeButton && Input::MouseDown() && UnderFinger() == closeButton) return Quit();
    if (!controlsEnabled_) return;
    Play();
    // Otherwise the thumb that turns a dial would steer the hero afterwards.
    Steering::Current().ForgetAll();
}

Ref<Collider> MiniGameOverlay::UnderFinger() const {
    const CameraRay ray = camera->ScreenPointToRay(Input::MousePosition());
    RayHit hit;
    return Physics::Current().Raycast(ray.origin, ray.direction, hit, kFingerReach) ? hit.collider : nullptr;
}

Vec3 MiniGameOverlay::FingerAt(Vec2 finger, Vec3 depthOf) const {
    const float depth = camera->WorldToScreenPoint(depthOf).z;
    return camera->ScreenToWorldPoint(Vec3(finger, depth));
}

}  // namespace game
