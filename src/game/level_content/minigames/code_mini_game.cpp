#include "game/level_content/minigames/code_mini_game.h"

#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/world_text.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/log.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kReleaseTime = 0.6f;  // seconds
constexpr float kWinPause = 0.3f, kFailPause = 0.3f;
constexpr float kShake = 20;
}  // namespace

// --- the keypad

void UICodeMiniGame::Button::Press() const {
    SceneObject& key = collider->Object();
    tween::Kill(&key);
    key.SetLocalPosition(SetZ(key.LocalPosition(), pressDepth));
}

void UICodeMiniGame::Button::Release() const {
    tween::MoveLocal(collider->Object(), tween::Axis::Z, startZ, kReleaseTime)
        .SetEase(Ease::OutElastic, 1.5f, 0.3f);
}

void UICodeMiniGame::Appear() {
    Open();
    for (Button& button : buttons) {
        tween::Kill(&button.collider->Object(), true);  // a key may still swing from the last time
        button.startZ = button.collider->Object().LocalPosition().z;
    }
    SetCodeText("");
    controlsEnabled_ = true;
    winDisplay->SetActive(false);
    currentButton_ = -1;
    StartRoutine(RiseIn());
}

void UICodeMiniGame::Play() {
    // A player who types with two thumbs presses the next key before he has let go of the last. A finger that
    // has moved too far for a tap types nothing.
    const bool steers = Input::MouseStrayed();
    if (currentButton_ >= 0 && (Input::MouseUp() || Input::MouseDown() || steers)) {
        const Button& button = buttons[static_cast<size_t>(std::exchange(currentButton_, -1))];
        button.Release();
        if (!steers) EventButtonReleased(button.digit);
    }
    if (controlsEnabled_ && Input::MouseDown()) FindCurrentPressingButton();
}

void UICodeMiniGame::FindCurrentPressingButton() {
    const Ref<Collider> pressed = UnderFinger();
    for (size_t i = 0; pressed && i < buttons.size(); ++i) {
        if (buttons[i].collider != pressed) continue;
        currentButton_ = static_cast<int>(i);
        buttons[i].Press();
        PlayUiSound(AudioPlace::Code_button);
        SingletonHaptic::ForceHaptic(HapticType::Selection);
        return;
    }
}

void UICodeMiniGame::SetCodeText(const std::string& code) { textField->text = code; }

Routine UICodeMiniGame::Win() {
    PlayUiSound(AudioPlace::Unlock_Door);
    BeginWin();
    textField->color = winTextColor;
    winDisplay->SetActive(true);
    if (winEffect) winEffect->Play();
    co_await Seconds(kWinPause);
    co_await SinkOut(0.3f);
    SingletonHaptic::ForceHaptic(HapticType::Selection);
}

Routine UICodeMiniGame::Fail() {
    PlayUiSound(AudioPlace::Projector_On);
    controlsEnabled_ = false;
    tween::ShakePosition(Object(), kFailPause, Vec3(kShake));
    SingletonHaptic::ForceHaptic(HapticType::MediumImpact);
    EventFailed();
    co_await Seconds(kFailPause);
    SetCodeText("");
    controlsEnabled_ = true;
}

// --- the puzzle

void CodeMiniGame::Appear() {
    ui_ = UICodeMiniGame::instance;
    currentCode_.clear();
    ui_->Appear();
    ui_->EventButtonReleased.AddOnce<&CodeMiniGame::OnButtonReleasedEvent>(this);
    ui_->EventFailed.AddOnce<&CodeMiniGame::OnFailedEvent>(this);
    ListenToEndOf(*ui_);
}

void CodeMiniGame::StopHearing() {
    ui_->EventButtonReleased.Remove<&CodeMiniGame::OnButtonReleasedEvent>(this);
    ui_->EventFailed.Remove<&CodeMiniGame::OnFailedEvent>(this);
}

void CodeMiniGame::OnButtonReleasedEvent(const std::string& digit) {
    DLog::Log("Click! -- " + digit);
    currentCode_ += digit;
    ui_->SetCodeText(currentCode_);
    if (currentCode_.size() < winCode.size()) return;
    if (currentCode_ == winCode) {
        ui_->AnimateWin();
    } else {
        ui_->AnimateFail();
        currentCode_.clear();
    }
}

void CodeMiniGame::OnFailedEvent() {
    if (AlertEnabler::instance && Character::instance) AlertEnabler::instance->Alert(HeroPlace());
}

}  // namespace game
