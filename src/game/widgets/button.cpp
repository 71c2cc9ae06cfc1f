#include "game/widgets/button.h"

#include <algorithm>

#include "engine/canvas/canvas_system.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kPressedScale = 0.9f;
constexpr float kPressTime = 0.1f, kReleaseTime = 0.6f, kShakeTime = 1;  // real seconds
constexpr float kShakeWidth = 8;                                         // canvas units
constexpr float kPulseTime = 0.2f;
}  // namespace

void UIButton::OnEnabled() {
    if (std::exchange(pressed_, false)) Release();  // the button vanished under the finger
    if (autoScale) UpdateButton();
    if (waitsForCalm) calming_ = StartRoutine(UntilNobodyTaps());
}

void UIButton::OnStarted() {
    if (!scaleIfDisabled) return;
    for (const Ref<RectTransform>& part : scaleObjects) restPositions_.push_back(part->AnchoredPosition());
}

// --- under the finger

void UIButton::OnPointerDown(const PointerEvent&) {
    heardPress_ = TakesTouches();
    if (!heardPress_) return;
    Press();
    if ((Interactable() || soundIfDisabled) && UIButtonManager::instance)
        UIButtonManager::instance->PlaySound(soundType);
}
void UIButton::OnPointerUp(const PointerEvent&) { Release(); }
void UIButton::OnPointerExit(const PointerEvent&) { Release(); }
void UIButton::OnPointerClick(const PointerEvent& event) {
    if (TakesTouches() && (!waitsForCalm || IsTapOf(event.finger))) OnTap();
}

bool UIButton::IsTapOf(int finger) const {
    return heardPress_ && std::ranges::any_of(Input::Touches(), [&](const Touch& touch) {
               return touch.finger == finger && !touch.strayed;
           });
}

void UIButton::Press() {
    if (!Interactable()) return Shake();
    pressed_ = true;
    for (const Ref<RectTransform>& part : scaleObjects) {
        tween::Kill(&part->Object());
        tween::Scale(part->Object(), scaleReference * kPressedScale, kPressTime).SetRealTime();
    }
}

void UIButton::Release() {
    pressed_ = false;
    for (const Ref<RectTransform>& part : scaleObjects)
        tween::Scale(part->Object(), scaleReference, kReleaseTime)
            .SetEase(Ease::OutElastic, 0.5f, 0.3f)
            .SetRealTime();
}

void UIButton::Shake() {
    for (size_t i = 0; i < restPositions_.size(); ++i) {
        RectTransform& part = *scaleObjects[i];
        tween::Kill(&part.Object());
        part.SetAnchoredPosition(restPositions_[i]);
        tween::PunchPosition(part.Object(), {kShakeWidth, 0, 0}, kShakeTime, 4, 1).SetRealTime();
    }
}

void UIButton::FakeClick() { Click(); }

UIButton* UIButton::WayBack() {
    World& world = World::Current();
    for (UIButton* button : world.FindAll<UIButton>()) {
        if (!button->leadsBack || !button->CanBeClicked()) continue;
        const SceneObject& place = button->Object();
        const Vec2 middle = place.Rectangle()->CenterOnScreen();
        // A button outside the screen can't be tapped, though nothing covers it there.
        if (!Rect{0, 0, Input::ScreenSize().x, Input::ScreenSize().y}.Contains(middle)) continue;
        const SceneObject* hit = world.System<CanvasSystem>().Hit(middle);
        if (hit && (hit == &place || hit->IsBelow(place))) return button;
    }
    return nullptr;
}

// --- the pulse

void UIButton::UpdateButton() {
    for (const Ref<RectTransform>& part : scaleObjects) part->Object().SetLocalScale(scaleReference);
    if (autoScale && Object().ActiveInHierarchy()) {
        if (!pulsing_.Running()) pulsing_ = StartRoutine(AutoScaleRoutine());
    } else {
        pulsing_.Stop();
        Release();
    }
}

Routine UIButton::AutoScaleRoutine() {
    co_await Seconds(autoScaleOffset + 1);
    while (true) {
        StartRoutine(AutoScaleAnimationRoutine());
        co_await Seconds(autoScaleTime);
    }
}

Routine UIButton::AutoScaleAnimationRoutine() {
    if (pressed_) co_return;
    Press();
    co_await Seconds(kPulseTime);
    Release();
}

}  // namespace game
