#include "game/ui/transition/transition.h"

#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kCoveredTime = 0.33f;  // seconds that a new level stays covered
}

void UITransition::OnCreated() {
    ShowRing(true);
    if (blackness) blackness->Object().SetActive(true);
    UISystem::EventJoystickEnabled.Add<&UITransition::OnJoystickEnabled>(this);
}

// A player who touches the covered screen wants to steer. While the joystick is disabled, he would tap
// buttons that he doesn't see, so the shield takes his touches.
void UITransition::OnJoystickEnabled(bool enabled) {
    if (touchShield) touchShield->SetActive(!enabled);
}

void UITransition::OnStarted() {
    const Tween opening = ScaleRing(scMin, scMax, outTime, outEase, AudioPlace::UI_FadeOut);
    Sequence uncovering(this);
    uncovering.AppendInterval(kCoveredTime).Append(opening).AppendCallback([this] {
        ShowRing(false);
        UISystem::EventJoystickEnabled.Remove<&UITransition::OnJoystickEnabled>(this);
        if (touchShield) touchShield->SetActive(false);
        EventOutEnd();
    });
}

void UITransition::In() {
    Cover().AppendCallback([this] { EventInEnd(); });
}

Routine UITransition::InRoutine() {
    co_await Cover();
    EventInEnd();
}

bool UITransition::IsAnimating() const { return tween::IsRunning(this); }

Sequence UITransition::Cover() {
    tween::Kill(this);  // the screen may still be uncovering
    UISystem::EventJoystickEnabled.Remove<&UITransition::OnJoystickEnabled>(this);
    if (touchShield) touchShield->SetActive(true);
    const Tween closing = ScaleRing(scMax, scMin, inTime, inEase, AudioPlace::UI_FadeIn);
    Sequence covering(this);
    covering.Append(closing)
        .AppendCallback([this] {
            if (blackness) blackness->Object().SetActive(true);
        })
        .AppendInterval(InAnimationEndDelay);
    return covering;
}

Tween UITransition::ScaleRing(float from, float to, float seconds, Ease ease, AudioPlace sound) {
    PlayUiSound(sound);
    ShowRing(true);
    if (blackness) blackness->Object().SetActive(false);
    Object().SetLocalScale(from);
    return tween::Scale(Object(), to, seconds).SetEase(ease);
}

void UITransition::ShowRing(bool shown) {
    for (const Ref<Image>& part : visuals) part->Object().SetActive(shown);
}

}  // namespace game
