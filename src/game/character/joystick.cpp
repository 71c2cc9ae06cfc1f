#include "game/character/joystick.h"

#include <algorithm>

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_system.h"
#include "engine/canvas/image.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/tweens/tween.h"

namespace game {
namespace {
constexpr float kHandleDrag = 0.85f, kBackgroundDrag = 0.33f;  // alphas while a finger holds it
constexpr float kHandleOff = 0.2f, kBackgroundOff = 0.2f;      // and while none does
constexpr float kFade = 0.2f;                                  // seconds
constexpr float kResting = 0.25f;                              // of the ring: no hand is quite still
constexpr float kShifting = 0.5f;                              // and now and then it takes another hold
constexpr float kSnapSector = 22.5f;                           // degrees to each side of an axis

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

std::optional<Vec2> Joystick::HeldFrom(int finger) const {
    return held_ && held_->finger == finger ? std::optional(held_->from) : std::nullopt;
}

bool Joystick::IsHeldByAnother(int finger, float way) const {
    return held_ && held_->finger != finger && held_->way > way &&
           std::ranges::any_of(Input::Touches(), [this](const Touch& touch) {
               return touch.finger == held_->finger && touch.phase < TouchPhase::Ended;
           });
}

void Joystick::OnDisabled() {
    if (held_) OnPointerUp({.finger = held_->finger});
    held_.reset();
}

void Joystick::OnPointerDown(const PointerEvent& event) {
    if (IsHeldByAnother(event.finger, kResting)) return;
    held_ = {event.finger, event.pressPosition};
    last_ = event.finger;
    OnDrag(event);
    FadeTo(kHandleDrag, kBackgroundDrag);
}

void Joystick::OnDrag(const PointerEvent& event) {
    if (!HeldFrom(event.finger)) return;
    const Vec2 radius = background->Size() / 2.0f;
    input_ = (background->ScreenToLocal(event.position) - background->LocalRect().Center()) / radius;
    if (axisOptions == AxisOptions::Horizontal) input_.y = 0;
    if (axisOptions == AxisOptions::Vertical) input_.x = 0;
    held_->way = std::max(held_->way, glm::length(input_));
    HandleInput(glm::length(input_), Normalized(input_));
    const Vec2 before = handle->AnchoredPosition();
    handle->SetAnchoredPosition(input_ * radius * handleRange);
    handle->CameBy(handle->AnchoredPosition() - before);
}

void Joystick::OnPointerUp(const PointerEvent& event) {
    if (!HeldFrom(event.finger)) return;
    held_.reset();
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

void FloatingJoystick::OnFrame() {
    if (blockInput) return;
    for (const Touch& touch : Input::Touches()) {
        // A hand that shifts yields it to who steers.
        const float way = touch.rested > 0 ? kResting : kShifting;
        if (HeldFrom(touch.finger) || IsHeldByAnother(touch.finger, way)) continue;
        const auto before = std::exchange(held_, std::nullopt);
        if (!World::Current().System<CanvasSystem>().TakeOver(touch, Object(), touch.finger == last_))
            held_ = before;
    }
}

void FloatingJoystick::RefreshAppearance() {
    if (touched_ && !autoAppear) Appear(true);
    autoAppear = true;
}

void FloatingJoystick::OnPointerDown(const PointerEvent& event) {
    if (blockInput || IsHeldByAnother(event.finger, kResting)) return;
    background->Object().SetPosition(background->ScreenToWorld(event.position));
    Joystick::OnPointerDown(event);
    if (!std::exchange(touched_, true) && autoAppear) Appear(true);
}

void FloatingJoystick::OnPointerUp(const PointerEvent& event) {
    if (blockInput || !HeldFrom(event.finger)) return;
    background->SetAnchoredPosition(home_);
    Joystick::OnPointerUp(event);
}

}  // namespace game
