#include "game/character/joystick.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/character/steering.h"

namespace game {
namespace {
constexpr float kHandleDrag = 0.85f, kBackgroundDrag = 0.33f;  // alphas while a finger holds it
constexpr float kHandleOff = 0.2f, kBackgroundOff = 0.2f;      // and while none does
constexpr float kFade = 0.2f;                                  // seconds
// Within so many degrees of one axis, the other reads 0.
constexpr float kSnapSector = 22.5f;

Tween FadeImage(const Ref<RectTransform>& rect, float alpha) {
    Image* image = rect->GetComponent<Image>();
    tween::Kill(image);
    return tween::To(
        image, [image] { return image->Alpha(); }, [image](float a) { image->SetAlpha(a); }, alpha, kFade);
}
}  // namespace

void Joystick::OnStarted() {
    handleRange = std::abs(handleRange);
    deadZone = std::abs(deadZone);
    if (!background->OwnCanvas()) Log::Error("The Joystick is not placed inside a canvas");
    background->SetPivot(Vec2(0.5f));
    handle->Attach(Vec2(0.5f)).SetAnchoredPosition(Vec2(0));
}

void Joystick::Appear(bool show) {
    shown_ = show;
    if (show) {
        Object().SetActive(true);
        FadeImage(background, kBackgroundDrag);
        FadeImage(handle, kHandleDrag);
        if (!std::exchange(appeared_, true)) EventAppear();
    } else {
        FadeImage(handle, 0);
        FadeImage(background, 0).OnComplete(this, [this] { Object().SetActive(false); });
    }
}

void Joystick::FadeTo(float handleAlpha, float backgroundAlpha) {
    if (!shown_) return;
    for (const auto& [rect, alpha] :
         {std::pair(handle, handleAlpha), std::pair(background, backgroundAlpha)}) {
        Image* image = rect->GetComponent<Image>();
        tween::Kill(image);
        image->SetAlpha(alpha);
    }
}

void Joystick::OnFrame() {
    const Steering::Finger* finger = Steering::Current().Who();
    if (!finger || finger->id != finger_) LetGo();
    // In a new level, or in a shop, a finger may not be in the steering area yet, so the knob waits for that.
    if (!finger || (!finger_ && !finger->onStick)) return;
    const Vec2 from = finger->from * Input::UprightWidth(), now = finger->now * Input::UprightWidth();
    if (!std::exchange(finger_, finger->id)) OnPointerDown(from);
    OnDrag(now);
}

void Joystick::LetGo() {
    if (std::exchange(finger_, std::nullopt)) OnPointerUp();
}

void Joystick::OnPointerDown(Vec2 place) {
    OnDrag(place);
    FadeTo(kHandleDrag, kBackgroundDrag);
}

void Joystick::OnDrag(Vec2 place) {
    const Vec2 radius = background->Size() / 2.0f;
    input_ = (background->ScreenToLocal(place) - background->LocalRect().Center()) / radius;
    if (axisOptions == AxisOptions::Horizontal) input_.y = 0;
    if (axisOptions == AxisOptions::Vertical) input_.x = 0;
    HandleInput(glm::length(input_), Normalized(input_));
    const Vec2 before = handle->AnchoredPosition();
    handle->SetAnchoredPosition(input_ * radius * handleRange);
    handle->CameBy(handle->AnchoredPosition() - before);
}

void Joystick::OnPointerUp() {
    input_ = Vec2(0);
    handle->SetAnchoredPosition(Vec2(0));
    FadeTo(kHandleOff, kBackgroundOff);
}

void Joystick::HandleInput(float magnitude, Vec2 normalised) {
    if (magnitude <= deadZone) input_ = Vec2(0);
    if (magnitude > 1) input_ = normalised;
}

float Joystick::Snap(float value, AxisOptions axis) const {
    if (value == 0) return 0;
    if (axisOptions == AxisOptions::Both) {
        const float fromUp = Degrees(std::atan2(std::abs(input_.x), std::abs(input_.y)));  // 0 to 90
        const float fromOtherAxis = axis == AxisOptions::Horizontal ? fromUp : 90 - fromUp;
        if (fromOtherAxis < kSnapSector) return 0;
    }
    return value > 0 ? 1.0f : -1.0f;
}

void FloatingJoystick::OnStarted() {
    Joystick::OnStarted();
    home_ = background->AnchoredPosition();
}

void FloatingJoystick::RefreshAppearance() {
    if (touched_ && !autoAppear) Appear(true);
    autoAppear = true;
}

void FloatingJoystick::OnPointerDown(Vec2 place) {
    background->Object().SetPosition(background->ScreenToWorld(place));
    Joystick::OnPointerDown(place);
    if (!std::exchange(touched_, true) && autoAppear) Appear(true);
}

void FloatingJoystick::OnPointerUp() {
    background->SetAnchoredPosition(home_);
    Joystick::OnPointerUp();
}

}  // namespace game
