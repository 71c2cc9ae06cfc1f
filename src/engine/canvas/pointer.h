#pragma once
#include "engine/math/math.h"

namespace engine {

// A finger, or the mouse, on a widget.
struct PointerEvent {
    int finger = 0;
    Vec2 position{0};       // pixels of the screen
    Vec2 pressPosition{0};  // where it went down
    Vec2 change{0};         // since the last tick
    bool dragging = false;
};

// For components that react to a finger. The topmost graphic under the finger decides: the event goes to its
// object or to the nearest one above it in the tree with such a component, and to nothing behind it. The
// events of a tick come at its beginning, right after the input was taken.
class PointerHandler {
public:
    virtual void OnPointerDown(const PointerEvent& event) {}
    virtual void OnPointerUp(const PointerEvent& event) {}    // lifted anywhere, or now drags something else
    virtual void OnPointerExit(const PointerEvent& event) {}  // slid off while down
    // The finger went down and up on the widget, without dragging anything else.
    virtual void OnPointerClick(const PointerEvent& event) {}

protected:
    ~PointerHandler() = default;
};

// For components that are dragged. A drag begins when the finger has moved a little way. An object that also
// has a PointerHandler gets both kinds of events, and its drag begins with the finger's first move.
class DragHandler {
public:
    // Whether it is moving by itself. A finger that comes down then only stops it, and presses no button that
    // passes by.
    virtual bool Glides() const { return false; }
    virtual void OnPrepareDrag(const PointerEvent& event) {}  // a finger went down that may begin to drag
    virtual void OnBeginDrag(const PointerEvent& event) {}
    virtual void OnDrag(const PointerEvent& event) {}
    virtual void OnEndDrag(const PointerEvent& event) {}
    virtual void OnScroll(Vec2 notches) {}  // the mouse wheel above it

protected:
    ~DragHandler() = default;
};

}  // namespace engine
