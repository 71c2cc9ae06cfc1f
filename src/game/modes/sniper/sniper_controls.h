#pragma once
#include <optional>

#include "engine/core/event.h"
#include "engine/input/input.h"
#include "game/base/singletons.h"
#include "game/widgets/button.h"

namespace game {

// A button that reacts when the finger comes down, not when it is lifted, since the same touch goes on to
// aim.
class SniperButton final : public UIButton {
public:
    Event<int> EventDown;  // the finger's number

    void OnPointerDown(const PointerEvent& event) override {
        UIButton::OnPointerDown(event);
        if (CanBeClicked()) EventDown(event.finger);
    }
};

// Reads the player's finger while the hero has the sniper rifle. Disabled until then.
class SniperControls final : public SingletonMono<SniperControls> {
public:
    static inline Event<> EventPressed;
    static inline Event<> EventReleased;
    static inline Event<Vec2>
        EventDragged;  // degrees that the view turns in this tick: down, and to the right
    static inline Event<> EventSnipingButtonPressed;

    void SetButton(SniperButton& button);
    void ButtonPressed() { EventPressed(); }

    void OnStarted() override { SetEnabled(false); }
    void OnDisabled() override { finger_.reset(); }
    void OnFrame() override;

private:
    void OnSnipingButton(int finger);
    void Follow(const Touch& finger);

    Ref<SniperButton> button_;
    // The finger that aims; not one that lay on the screen before, or comes down during a pause.
    std::optional<int> finger_;
    // The finger's place in the last tick, as fractions of the screen: up, and to the right.
    static inline Vec2 prevMousePosition_{0};
};

}  // namespace game
