#include "engine/canvas/touch_dispatcher.h"

#include <algorithm>

#include "engine/canvas/canvas_system.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// A finger is never quite still: this part of the screen's shorter side is no drag yet.
constexpr float kStill = 0.015f;
// The last one that came down doesn't rest there yet, as the hand does that holds the screen.
constexpr double kNew = 1;  // seconds

template <typename Handler>
bool HasHandler(const SceneObject& object) {
    return std::ranges::any_of(object.Components(), [](const auto& component) {
        return component->ActiveAndEnabled() && dynamic_cast<Handler*>(component.get());
    });
}

// The object itself or the nearest one above it that feels such events.
template <typename Handler>
SceneObject* FindHandler(SceneObject* object) {
    while (object && !HasHandler<Handler>(*object)) object = object->Parent();
    return object;
}

bool Glides(const SceneObject& dragged) {
    return std::ranges::any_of(dragged.Components(), [](const auto& component) {
        const auto* handler = dynamic_cast<const DragHandler*>(component.get());
        return handler && component->ActiveAndEnabled() && handler->Glides();
    });
}

template <typename Handler, typename Argument>
void Tell(const Ref<SceneObject>& object, void (Handler::*method)(Argument), const auto& argument) {
    if (!object) return;
    const Pinned kept(object.Get());
    for (size_t i = 0; i < object->Components().size(); ++i) {
        Component& component = *object->Components()[i];
        if (!component.ActiveAndEnabled()) continue;
        if (auto* handler = dynamic_cast<Handler*>(&component))
            Guarded([&] { (handler->*method)(argument); },
                    [&] { return TypeName(typeid(component)) + " when touched"; });
    }
}

}  // namespace

void TouchDispatcher::Dispatch() {
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) {
            Begin(touch);
            continue;
        }
        const auto press =
            std::ranges::find(presses_, touch.finger, [](const Press& p) { return p.event.finger; });
        if (press == presses_.end()) continue;
        press->event.position = touch.position;
        press->event.change = touch.change;
        if (touch.change != Vec2(0)) Follow(*press);
        if (touch.phase >= TouchPhase::Ended) {
            End(*press, touch.phase == TouchPhase::Canceled);
            presses_.erase(press);
        }
    }
    if (const Vec2 notches = Input::Wheel(); notches != Vec2(0)) {
        const Ref<SceneObject> below = FindHandler<DragHandler>(canvases_.Hit(Input::MousePosition()));
        Tell(below, &DragHandler::OnScroll, notches);
    }
}

// Also one that meets no widget: it may be taken over later.
void TouchDispatcher::Begin(const Touch& touch) {
    Press& press = presses_.emplace_back();
    press.event = {touch.finger, touch.position, touch.position};
    Hold(press, canvases_.Hit(touch.position));
}

void TouchDispatcher::Hold(Press& press, SceneObject* hit) {
    press.event.target = hit;
    press.dragged = FindHandler<DragHandler>(hit);
    if (!press.dragged || !Glides(*press.dragged)) press.pressed = FindHandler<PointerHandler>(hit);
    Tell(press.dragged, &DragHandler::OnPrepareDrag, press.event);
    Tell(press.pressed, &PointerHandler::OnPointerDown, press.event);
}

bool TouchDispatcher::TakeOver(const Touch& finger, SceneObject& widget, bool goesOn) {
    const auto press =
        std::ranges::find(presses_, finger.finger, [](const Press& p) { return p.event.finger; });
    if (press == presses_.end()) return false;
    if (std::exchange(press->dragsAnew, false)) {
        Input::BeginAnew(finger.finger);
        press->dragged = nullptr;
        press->event.dragging = false;
        return false;
    }
    // Else it was lifted meanwhile. The widget that it dragged may also be gone, with its level.
    goesOn &= press->event.dragging && (!press->dragged || press->dragged.Get() == &widget);
    const bool isLast = press == presses_.end() - 1 && Input::MouseHeld();
    const bool isNew = press->moved && isLast && Input::SinceLastPress() < kNew;
    if (finger.rested > 0 && !isNew && !goesOn) return false;
    // What has scrolled a list does nothing else, also when the list is hidden by now.
    const auto held = [&](const Ref<SceneObject>& by) {
        return by && by.Get() != &widget && (press->event.dragging || by->ActiveInHierarchy());
    };
    SceneObject* hit = canvases_.Hit(press->event.position);
    if (held(press->pressed) || held(press->dragged) || FindHandler<PointerHandler>(hit) != &widget)
        return false;
    const Vec2 from = goesOn ? press->event.pressPosition : finger.from;
    *press = {.event = press->event, .canClick = false, .moved = true};
    press->event.dragging = false;
    press->event.position = press->event.pressPosition = from;
    Hold(*press, hit);
    press->event.position = finger.position;
    Follow(*press);
    return true;
}

void TouchDispatcher::ForgetDrags() {
    for (Press& press : presses_) press.dragsAnew = true;
}

bool TouchDispatcher::IsOver(const Press& press) const {
    return press.pressed &&
           FindHandler<PointerHandler>(canvases_.Hit(press.event.position)) == press.pressed.Get();
}

void TouchDispatcher::Follow(Press& press) {
    const bool inside = IsOver(press);
    if (press.inside && !inside) Tell(press.pressed, &PointerHandler::OnPointerExit, press.event);
    press.inside = inside;
    const Vec2 screen = Input::ScreenSize();
    const float still = kStill * std::min(screen.x, screen.y);
    const float way = glm::distance(press.event.position, press.event.pressPosition);
    press.moved |= way > still;

    if (!press.event.dragging && press.dragged) {
        // A widget that feels both kinds need not wait: there is no press to take from anybody.
        const bool own = press.pressed == press.dragged;
        if (own || press.moved) {
            press.event.dragging = true;
            if (!own && press.canClick) {
                press.canClick = false;
                Tell(press.pressed, &PointerHandler::OnPointerUp, press.event);
                press.pressed = nullptr;
            }
            // A slow picture brings a quick finger's whole way at once: only its first step was no drag.
            PointerEvent first = press.event;
            if (!own) first.position = glm::mix(first.pressPosition, first.position, still / way);
            Tell(press.dragged, &DragHandler::OnBeginDrag, first);
        }
    }
    if (press.event.dragging) Tell(press.dragged, &DragHandler::OnDrag, press.event);
}

void TouchDispatcher::End(Press& press, bool cancelled) {
    Tell(press.pressed, &PointerHandler::OnPointerUp, press.event);
    if (!cancelled && press.canClick && IsOver(press))
        Tell(press.pressed, &PointerHandler::OnPointerClick, press.event);
    if (press.event.dragging) Tell(press.dragged, &DragHandler::OnEndDrag, press.event);
}

}  // namespace engine
