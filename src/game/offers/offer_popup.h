#pragma once
#include "game/ui/window/popup.h"

namespace game {

class LocalTimer;
class UITimerWidget;

// What the popups of all offers have in common: a button that takes the offer, and the time that is left.
class UIOfferPopup : public UISwiftPopup {
public:
    Ref<SceneObject> timerContainer;
    Ref<UITimerWidget> timerWidget;
    Ref<UIButton> offerButton;

    void Init() override;
    Parameters GetParameters() override { return WithoutLevel(); }

protected:
    virtual void Take() = 0;
    void ShowTimer(LocalTimer* timer);  // null: no time is shown
};

}  // namespace game
