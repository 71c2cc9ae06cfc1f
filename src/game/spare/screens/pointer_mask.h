#pragma once
#include "engine/canvas/graphic.h"
#include "engine/canvas/pointer.h"
#include "game/base/game.h"
#include "game/character/joystick.h"

namespace game {

// Lets the stick be used where something of the menu lies over it.
class UIPointerMask final : public TouchArea, public PointerHandler, public DragHandler {
public:
    void OnPointerDown(const PointerEvent& event) override {
        if (Stick()) Stick()->OnPointerDown(event);
    }
    void OnDrag(const PointerEvent& event) override {
        if (Stick()) Stick()->OnDrag(event);
    }
    void OnPointerUp(const PointerEvent& event) override {
        if (Stick()) Stick()->OnPointerUp(event);
    }

private:
    // A stick that is switched off does not feel this either.
    static Joystick* Stick() {
        Joystick* stick = Joystick::instance.Get();
        return stick && stick->ActiveAndEnabled() ? stick : nullptr;
    }
};

}  // namespace game
