#pragma once
#include "game/menu/button_states.h"
#include "game/menu/main_menu_button.h"

namespace game {

// Opens the shop. In the tower event it shows a badge when there are free gems.
class UIPurchasesShopButton final : public UIMainMenuButton {
public:
    void OnClick();
    bool LeadsSomewhere() const override;

    void OnStarted() override;

private:
    void Refresh();

    Ref<UIButtonStates> states_;
};

}  // namespace game
