#include "engine/canvas/scroll_view.h"

#include "engine/canvas/rect_parts.h"
#include "engine/core/time.h"

namespace engine {
namespace {
constexpr float kWheelStep = 120;  // canvas units to a notch
constexpr float kStandstill = 1;   // canvas units a second
constexpr float kSlow = 150;       // canvas units a second; slow enough to hit a button with a finger

// Beyond its ends the content follows the finger less and less, up to a view's length; Unstretched is the
// inverse.
float Stretched(float past, float view) {
    return std::copysign(view * (1 - 1 / (std::abs(past) * 0.55f / view + 1)), past);
}
float Unstretched(float past, float view) {
    const float part = std::min(std::abs(past) / view, 0.95f);
    return std::copysign(view / 0.55f * (1 / (1 - part) - 1), past);
}
}  // namespace

// Compares the content's edges with the view's, in the view's space.
Vec2 ScrollView::Overshoot(Vec2 shift) const {
    const Rect view = RectParts::Of(*this).LocalRect();
    const Rect inner = content->LocalRect();
    const Vec2 scale(content->Object().LocalScale());
    const Vec2 size = Vec2(inner.width, inner.height) * scale;
    const Vec2 lower = Vec2(content->Object().LocalPosition()) + Vec2(inner.x, inner.y) * scale + shift;
    Vec2 result{0};
    for (int axis = 0; axis < 2; ++axis) {
        if (!(axis == 0 ? horizontal : vertical)) continue;
        const float viewLower = axis == 0 ? view.x : view.y;
        const float viewSize = axis == 0 ? view.width : view.height;
        const float spare = size[axis] - viewSize;
        const float past = lower[axis] - viewLower;  // from -spare to 0 the content covers the view
        if (spare <= 0) {
            // Content that is smaller than the view stays at the left, or at the top.
            result[axis] = axis == 0 ? past : past + spare;
        } else {
            result[axis] = past > 0 ? past : past < -spare ? past + spare : 0;
        }
    }
    return result;
}

Vec2 ScrollView::NormalizedPosition() const {
    const Rect view = RectParts::Of(*this).LocalRect();
    const Rect inner = content->LocalRect();
    const Vec2 scale(content->Object().LocalScale());
    const Vec2 spare = Vec2(inner.width, inner.height) * scale - Vec2(view.width, view.height);
    const Vec2 past =
        Vec2(view.x, view.y) - Vec2(content->Object().LocalPosition()) - Vec2(inner.x, inner.y) * scale;
    return {spare.x > 0 ? past.x / spare.x : 0, spare.y > 0 ? past.y / spare.y : 1};
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
    const Rect view = RectParts::Of(*this).LocalRect();
    const Rect inner = content->LocalRect();
    const Vec2 spare = glm::max(Vec2(inner.width, inner.height) * Vec2(content->Object().LocalScale()) -
                                    Vec2(view.width, view.height),
                                Vec2(0));
    const Vec2 shift = (NormalizedPosition() - position) * spare;
    MoveContent({horizontal ? shift.x : 0, vertical ? shift.y : 0});
}

void ScrollView::MoveContent(Vec2 shift) {
    if (shift == Vec2(0)) return;
    content->SetAnchoredPosition(content->AnchoredPosition() + shift);
    Scrolled(NormalizedPosition());
}

bool ScrollView::Glides() const {
    return !dragging_ && glm::length(velocity_ * Vec2(Object().LocalScale())) > kSlow;
}

void ScrollView::OnPrepareDrag(const PointerEvent&) { velocity_ = Vec2(0); }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!content) return;
    dragging_ = true;
    finger_ = event.finger;
    pointerStart_ = RectParts::Of(*this).ScreenToLocal(event.position);
    contentStart_ = content->AnchoredPosition();
    const Vec2 past = Overshoot(Vec2(0)), view = RectParts::Of(*this).Size();
    for (int axis = 0; axis < 2; ++axis)
        if (past[axis] != 0 && view[axis] > 0)
            contentStart_[axis] += Unstretched(past[axis], view[axis]) - past[axis];
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!dragging_ || event.finger != finger_ || !content) return;
    const Vec2 pointer = RectParts::Of(*this).ScreenToLocal(event.position);
    Vec2 shift = contentStart_ + pointer - pointerStart_ - content->AnchoredPosition();
    if (!horizontal) shift.x = 0;
    if (!vertical) shift.y = 0;

    const Vec2 past = Overshoot(shift);
    const Vec2 view = RectParts::Of(*this).Size();
    for (int axis = 0; axis < 2; ++axis) {
        if (past[axis] == 0 || view[axis] <= 0) continue;
        shift[axis] += (elasticity > 0 ? Stretched(past[axis], view[axis]) : 0) - past[axis];
    }
    MoveContent(shift);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (event.finger == finger_) dragging_ = false;
}

void ScrollView::OnScroll(Vec2 notches) {
    if (!content) return;
    velocity_ = Vec2(0);
    Vec2 shift{horizontal ? -notches.x * kWheelStep : 0, vertical ? -notches.y * kWheelStep : 0};
    if (horizontal && !vertical && notches.x == 0) shift.x = notches.y * kWheelStep;
    MoveContent(shift - Overshoot(shift));
}

void ScrollView::OnDisabled() {
    dragging_ = false;
    velocity_ = Vec2(0);
}

void ScrollView::OnLateFrame() {
    if (!content) return;
    if (!dragging_) Glide();
    const Vec2 way = content->AnchoredPosition() - previous_;
    previous_ = content->AnchoredPosition();
    if (way != Vec2(0)) content->CameBy(way);
    const float delta = Time::UnscaledDelta();
    if (dragging_) velocity_ = glm::mix(velocity_, way / delta, std::min(delta * 10, 1.0f));
}

void ScrollView::Glide() {
    const float delta = Time::UnscaledDelta();
    const Vec2 past = Overshoot(Vec2(0));
    Vec2 shift{0};
    for (int axis = 0; axis < 2; ++axis) {
        if (past[axis] != 0) {
            const float next =
                elasticity > 0 ? SmoothDamp(past[axis], 0, velocity_[axis], elasticity, delta) : 0;
            const bool there = std::abs(next) < 0.1f;
            if (there) velocity_[axis] = 0;
            shift[axis] = there ? -past[axis] : next - past[axis];
        } else if (velocity_[axis] != 0) {
            velocity_[axis] *= std::pow(decelerationRate, delta);
            if (std::abs(velocity_[axis]) < kStandstill) velocity_[axis] = 0;
            shift[axis] = velocity_[axis] * delta;
        }
    }
    MoveContent(shift);
}

}  // namespace engine
