#pragma once
#include "game/widgets/button.h"

namespace game {

// A button in the row of the main menu.
class UIMainMenuButton : public Component {
public:
    Ref<UIButton> button;

    void SetInteractable(bool interactable) { button->SetInteractable(interactable); }
    // A button that leads nowhere is left out of the row.
    virtual bool LeadsSomewhere() const { return true; }
};

}  // namespace game
