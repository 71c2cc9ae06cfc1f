#include "engine/canvas/touch_dispatcher.h"

#include <algorithm>

#include "engine/canvas/canvas_system.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// A finger is never quite still: a move up to this fraction of the screen's shorter side is no drag yet.
constexpr float kStill = 0.015f;

template <typename Handler>
bool HasHandler(const SceneObject& object) {
    return std::ranges::any_of(object.Components(), [](const auto& component) {
        return component->ActiveAndEnabled() && dynamic_cast<Handler*>(component.get());
    });
}

// The object itself or the nearest one above it that has such a handler.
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

void TouchDispatcher::Begin(const Touch& touch) {
    SceneObject* hit = canvases_.Hit(touch.position);
    if (!hit) return;
    Press& press = presses_.emplace_back();
    press.event = {touch.finger, touch.position, touch.position};
    press.dragged = FindHandler<DragHandler>(hit);
    if (!press.dragged || !Glides(*press.dragged)) press.pressed = FindHandler<PointerHandler>(hit);
    Tell(press.dragged, &DragHandler::OnPrepareDrag, press.event);
    Tell(press.pressed, &PointerHandler::OnPointerDown, press.event);
}

const SceneObject* TouchDispatcher::PressedBy(int finger) const {
    for (const Press& press : presses_)
        if (press.event.finger == finger && press.pressed && press.pressed->ActiveInHierarchy())
            return press.pressed.Get();
    return nullptr;
}

bool TouchDispatcher::Drags(int finger) const {
    return std::ranges::any_of(presses_, [&](const Press& press) {
        return press.event.finger == finger && press.dragged &&
               (press.event.dragging || press.dragged->ActiveInHierarchy());
    });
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

    if (!press.event.dragging && press.dragged) {
        // A widget that handles both presses and drags is dragged at once, since that ends no press of
        // another widget.
        const bool own = press.pressed == press.dragged;
        if (own || way > still) {
            press.event.dragging = true;
            if (!own && press.canClick) {
                press.canClick = false;
                Tell(press.pressed, &PointerHandler::OnPointerUp, press.event);
                press.pressed = nullptr;
            }
            // In one slow frame a quick finger may go far. The drag begins where it went beyond `still`, not
            // where it is by now.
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
