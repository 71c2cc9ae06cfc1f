#pragma once
#include <optional>

#include "engine/core/event.h"
#include "engine/input/input.h"
#include "game/base/singletons.h"
#include "game/widgets/button.h"

namespace game {

// Hears the finger when it comes down, not when it is lifted: the same touch goes on to aim.
class SniperButton final : public UIButton {
public:
    Event<int> EventDown;  // which finger

    void OnPointerDown(const PointerEvent& event) override {
        UIButton::OnPointerDown(event);
        if (CanBeClicked()) EventDown(event.finger);
    }
};

// The player's finger while he has the rifle. Off until then.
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
    std::optional<int> finger_;  // the rifle's: not one that lay there before, or comes down behind a pause
    static inline Vec2 prevMousePosition_{0};  // of the tick before: parts of the screen, up and to the right
};

}  // namespace game
