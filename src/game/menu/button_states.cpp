#include "game/menu/button_states.h"

#include "engine/scene/scene_object.h"

namespace game {

void UIButtonStates::SetMyState(State state) {
    if (state < State::Active || state > State::Notified)
        throw OutOfRangeError("state", "a menu button is active, locked or notified");
    myState_ = state;
    const bool locked = state == State::Locked;
    const Ground& ground = locked ? lockedButton : unlockedButton;
    buttonBG->color = ground.color;
    buttonBG->style = ground.style;
    lockImage->SetEnabled(locked);
    notification->SetActive(state == State::Notified);
    content->alpha = locked ? LockedAlpha : NormalAlpha;
    if (state == State::Notified && bounceIfNotified && !button->autoScale) {
        button->autoScale = true;
        button->UpdateButton();
    }
}

}  // namespace game
