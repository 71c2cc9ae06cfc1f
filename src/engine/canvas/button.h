#pragma once
#include "engine/canvas/pointer.h"
#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "engine/scene/component.h"

namespace engine {

// A widget that does something when it is tapped. Touches reach it through the graphics on and below its
// object that have `raycastTarget` set, so usually not through labels. Pointer events reach it also while it
// is not interactable; its listeners then stay silent.
class Button : public Component, public PointerHandler {
public:
    Event<> Clicked;  // Clicked.Clear() removes all listeners
    // What the colours of the button and all below it are multiplied by while it is not interactable; white
    // leaves them as they are.
    Color disabledTint{0.5f, 0.53f, 0.62f, 1};

    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable) { interactable_ = interactable; }
    // Whether the player may use it now, Interactable() aside: it is enabled and active, every group on its
    // object or above is interactable, and no other scene is about to take this one's place.
    virtual bool TakesTouches() const;
    bool CanBeClicked() const { return interactable_ && TakesTouches(); }
    // What a tap does: tells the listeners, if it can be clicked.
    void Click();
    int ClickCount() const { return clickCount_; }

    void OnPointerClick(const PointerEvent& event) override { Click(); }

protected:
    void OnAttached(bool keptWorldPose) override;
    void OnDetached() override;

private:
    bool interactable_ = true;
    int clickCount_ = 0;
};

// For routines: `co_await ClickOn(button)` waits for the next click, or for the end of the button.
class ClickOn final : public Wait {
public:
    explicit ClickOn(Button& button) : button_(&button), before_(button.ClickCount()) {}
    bool Done() override { return !button_ || button_->ClickCount() != before_; }

private:
    Ref<Button> button_;
    int before_;
};

}  // namespace engine
