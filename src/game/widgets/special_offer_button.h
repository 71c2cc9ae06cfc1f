#pragma once
#include <functional>
#include <string>

#include "engine/canvas/text.h"
#include "game/core/time/local_timer.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"

namespace game {

// A button that leads to an offer while the offer's time runs, and is hidden afterwards.
class UISpecialOfferButton final : public Component {
public:
    struct Model {
        Ref<LocalTimer> Timer;  // none: there is no offer
        std::function<void()> Click;
        std::string DiscountText;
    };

    Ref<UIButton> button;
    Ref<UITimerWidget> timer;
    Ref<Text> discountText;  // null: no template has one yet

    void SetModel(Model model);  // the model must have a timer
    void Disable() { button->SetInteractable(false); }

    void OnCreated() override;

private:
    void OnClick();
    void OnTimeIsOver();

    Model model_;
};

}  // namespace game
