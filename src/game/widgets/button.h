#pragma once
#include <vector>

#include "engine/canvas/button.h"
#include "engine/canvas/rect_transform.h"
#include "game/widgets/button_manager.h"

namespace game {

// The button of every screen: it shrinks under the finger and springs back, clicks, shakes its head when it
// is pressed while disabled, and can pulse by itself to be noticed. All of that goes on while the game is
// paused, but for the pulse. templates/widgets/buttons.h makes them.
class UIButton : public Button {
public:
    using SoundType = UIButtonManager::UIButtonSoundType;

    std::vector<Ref<RectTransform>> scaleObjects;  // what is seen of it; the touched area keeps its size
    bool scaleIfDisabled = false;                  // shakes; to be set before the button starts
    bool soundIfDisabled = false;
    SoundType soundType = SoundType::None;
    float scaleReference = 1;  // scale of its parts at rest
    bool leadsBack = false;    // the escape key taps it too
    // For a key that costs something or gives something up, and for all that open an advert: when it comes
    // into view under a finger that taps on, it takes no touch before that finger has rested for a moment. A
    // thumb that steers on it is no tap.
    bool waitsForCalm = false;

    // The pulse; call UpdateButton() after a change.
    bool autoScale = false;
    float autoScaleTime = 2;    // seconds from one to the next
    float autoScaleOffset = 2;  // the first comes that many seconds and one more after its enabling

    virtual void Press();
    void Release();  // also to cancel a press that something interrupted
    void UpdateButton();
    virtual void FakeClick();  // as the player would, for testers
    // The one that leads back from what the player sees; null when there is none, or something covers it.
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
    virtual void OnTap() { Click(); }  // by a finger

private:
    bool IsTapOf(int finger) const;
    Routine AutoScaleRoutine();
    void Shake();

    std::vector<Vec2> restPositions_;  // of the scale objects
    bool pressed_ = false;
    bool heardPress_ = false;
    RoutineHandle pulsing_, calming_;
};

// Stays down when the finger slides off, until it is lifted; pulses from the first second on.
class UIButtonFalling final : public UIButton {
public:
    UIButtonFalling() { autoScaleOffset = 0; }
    void OnPointerExit(const PointerEvent&) override {}
};

}  // namespace game
