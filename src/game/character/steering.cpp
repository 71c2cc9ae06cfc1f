#include "game/character/steering.h"

#include <algorithm>

#include "engine/canvas/canvas_system.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
// How far a hand that holds the screen shifts within a second, at most, in widths of an upright screen.
constexpr float kHandShifts = 0.055f;
constexpr float kHandSettles = 0.02f;  // the same within the first second after the hand came down
constexpr float kTrembles = 0.02f;     // how far a finger that lies still trembles and rolls within a second
}  // namespace

Steering::Steering(World& world) {
    world.System<CanvasSystem>();  // created first, so that widgets handle the fingers first
    world.At(Phase::Input, [this] { Watch(); });
}

void Steering::Watch() {
    const CanvasSystem& canvases = World::Current().System<CanvasSystem>();
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase >= TouchPhase::Ended || canvases.Drags(touch.finger)) {
            Forget(touch.finger);
            continue;
        }
        // A thumb may come down on a button of a shop that is closing: it steers once the button is gone.
        const SceneObject* touched = canvases.PressedBy(touch.finger);
        if (!touched) touched = canvases.Hit(touch.position);
        const bool onStick = touched && touched->GetComponentInParents<SteeringArea>();
        // A finger that was forgotten is followed again once it is in the steering area.
        if (onStick || touch.phase == TouchPhase::Began || fingers_.contains(touch.finger))
            Follow(touch, onStick);
    }
}

void Steering::Follow(const Touch& touch, bool onStick) {
    const bool comesDown = touch.phase == TouchPhase::Began;
    const Vec2 place = touch.position / Input::UprightWidth();
    Finger& finger = fingers_.try_emplace(touch.finger, touch.finger, place, comesDown).first->second;
    finger.MoveTo(place);
    finger.onStick = onStick;

    const float way = std::min(glm::length(finger.Way()), kFullSpeed);
    const float toBeat = Who() ? who_->farthest : 0;
    // A thumb that makes the hero run straight on lies as still as a hand that has slipped. What tells them
    // apart is that the thumb pulled all the way as it came down.
    finger.isThumb |= finger.IsNew() && way == kFullSpeed;
    const bool beatsHand = finger.isThumb && way == kFullSpeed && who_ && who_->IsHand();
    if (who_ == &finger) {
        waits_ = way <= kStill && (waits_ || !onStick);
    } else if (onStick && (comesDown ? toBeat <= kStill : finger.Pulls() && (way > toBeat || beatsHand))) {
        who_ = &finger;
        waits_ = false;
    } else if (Who() && !who_->IsNew() && finger.IsHand()) {
        // Otherwise the hand would steer on when the thumb is lifted. But a finger that came down within this
        // second may only swipe, and the one that lies still be a thumb that runs straight on.
        finger.Settle();
    } else {
        finger.Rest();
    }
    if (who_ == &finger) finger.farthest = std::max(finger.farthest, way);
}

void Steering::Forget(int finger) {
    const auto found = fingers_.find(finger);
    if (found == fingers_.end()) return;
    if (who_ == &found->second) who_ = nullptr;
    fingers_.erase(found);
}

void Steering::ForgetAll() {
    who_ = nullptr;
    fingers_.clear();
}

// --- a finger

// A finger that was on the screen already, on a button for instance, starts as if it had lain still for a
// second.
Steering::Finger::Finger(int finger, Vec2 place, bool comesDown)
    : id(finger), from(place), now(place), ticks(comesDown ? 0 : lately.size()) {
    lately.fill(place);
}

void Steering::Finger::MoveTo(Vec2 place) {
    now = place;
    lately[ticks++ % lately.size()] = place;
    still = !IsNew() && glm::distance(now, ASecondAgo()) <= kTrembles ? still + 1 : 0;
}

void Steering::Finger::Rest() {
    const Vec2 before = ASecondAgo();
    if (std::max(glm::distance(now, from), glm::distance(before, from)) <= kHandShifts) from = before;
}

void Steering::Finger::Settle() {
    from = now;
    farthest = 0;
}

// A finger that has just come down cannot be a resting hand yet, so a smaller pull is enough.
bool Steering::Finger::Pulls() const { return glm::length(Way()) > (IsNew() ? kHandSettles : kHandShifts); }

}  // namespace game
