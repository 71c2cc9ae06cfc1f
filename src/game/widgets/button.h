#pragma once
#include <vector>

#include "engine/canvas/button.h"
#include "engine/canvas/rect_transform.h"
#include "game/widgets/button_manager.h"

namespace game {

// The button of every screen: it shrinks under the finger and springs back, clicks, shakes when it is pressed
// while disabled, and can pulse by itself to be noticed. All of that goes on while the game is paused, but
// for the pulse. templates/widgets/buttons.h makes them.
class UIButton : public Button {
public:
    using SoundType = UIButtonManager::UIButtonSoundType;

    // The visible parts, which shrink; the touched area keeps its size.
    std::vector<Ref<RectTransform>> scaleObjects;
    bool scaleIfDisabled = false;  // a press on the disabled button shakes it; to be set before OnStarted
    bool soundIfDisabled = false;
    SoundType soundType = SoundType::None;
    float scaleReference = 1;  // scale of its parts at rest
    bool leadsBack = false;    // the escape key taps it too
    // For buttons that cost something, give something up or open an advert: when such a button appears under
    // a finger that keeps tapping, it ignores touches until that finger has rested for a moment. A thumb that
    // steers across the button is no tap.
    bool waitsForCalm = false;

    // The pulse; call UpdateButton() after a change.
    bool autoScale = false;
    float autoScaleTime = 2;    // seconds from one to the next
    float autoScaleOffset = 2;  // seconds from UpdateButton() to the first pulse, less one

    virtual void Press();
    void Release();  // also to cancel a press that something interrupted
    void UpdateButton();
    virtual void FakeClick();  // clicks it as the player would, for testers
    // The visible button with `leadsBack`; null when there is none, or something covers it.
    static UIButton* WayBack();
    virtual Routine AutoScaleAnimationRoutine();  // one pulse

    bool TakesTouches() const override { return !calming_.Running() && Button::TakesTouches(); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) final;
    void OnEnabled() override;
    void OnStarted() override;

protected:
    virtual void OnTap() { Click(); }  // called when a finger taps the button

private:
    bool IsTapOf(int finger) const;
    Routine AutoScaleRoutine();
    void Shake();

    std::vector<Vec2> restPositions_;  // of the scale objects
    bool pressed_ = false;
    bool heardPress_ = false;
    RoutineHandle pulsing_, calming_;
};

// Stays down until the finger is lifted, even when it slides off. With `autoScale`, the first pulse comes
// after a second.
class UIButtonFalling final : public UIButton {
public:
    UIButtonFalling() { autoScaleOffset = 0; }
    void OnPointerExit(const PointerEvent&) override {}
};

}  // namespace game
