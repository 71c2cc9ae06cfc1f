#pragma once
#include "game/ui/window/popup.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class LocalTimer;
class UITimerWidget;

// What the popups of all offers have in common: a button that takes the offer, and the time that is left.
class UIOfferPopup : public UIPopup {
public:
    Ref<CanvasGroup> fade;  // the dark behind the panel
    Ref<SceneObject> timerContainer;
    Ref<UITimerWidget> timerWidget;
    Ref<UIButton> offerButton;

    void Init() override;
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

protected:
    virtual void Take() = 0;
    void ShowTimer(LocalTimer* timer);  // null: no time is shown
};

}  // namespace game
