#include "game/modes/sniper/sniper_controls.h"

#include "game/base/game_speed.h"
#include "game/modes/sniper/sniper_balance.h"

namespace game {

void SniperControls::SetButton(SniperButton& button) {
    button_ = &button;
    button.EventDown.Add<&SniperControls::OnSnipingButton>(this);
}

void SniperControls::OnSnipingButton(int finger) {
    if (!Enabled()) return;
    finger_ = finger;  // other touches may lie on the screen already, such as the player's palm
    EventSnipingButtonPressed();
}

void SniperControls::OnFrame() {
    for (const Touch& touch : Input::Touches()) {
        if (!finger_ && touch.phase == TouchPhase::Began && !GameSpeed::IsPaused()) finger_ = touch.finger;
        if (finger_ == touch.finger) return Follow(touch);
    }
}

void SniperControls::Follow(const Touch& finger) {
    const Vec2 part = finger.position / Input::ScreenSize();
    const Vec2 place{part.y, part.x};
    switch (finger.phase) {
        case TouchPhase::Began:
            prevMousePosition_ = place;
            return ButtonPressed();
        case TouchPhase::Ended:
        case TouchPhase::Canceled:
            finger_.reset();
            return EventReleased();
        default:
            const Vec2 way = (place - prevMousePosition_) * SniperBalance::CameraSensitivity;
            prevMousePosition_ = place;
            if (!GameSpeed::IsPaused()) EventDragged({-way.x, way.y});  // no aiming during a pause
    }
}

}  // namespace game
