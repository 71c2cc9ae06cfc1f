#include "game/modes/sniper/sniper_controls.h"

#include "engine/input/input.h"
#include "game/base/game_speed.h"
#include "game/modes/sniper/sniper_balance.h"

namespace game {

void SniperControls::SetButton(SniperButton& button) {
    button_ = &button;
    button.EventDown.Add<&SniperControls::OnSnipingButton>(this);
}

void SniperControls::OnSnipingButton() {
    if (Enabled()) EventSnipingButtonPressed();
}

void SniperControls::OnFrame() {
    if (Input::Touches().empty()) return;
    const Touch& finger = Input::Touches().front();
    if (finger.phase == TouchPhase::Began) cameInPlay_ = !GameSpeed::IsPaused();
    if (!cameInPlay_) return;
    const Vec2 part = finger.position / Input::ScreenSize();
    const Vec2 place{part.y, part.x};
    switch (finger.phase) {
        case TouchPhase::Began:
            prevMousePosition_ = place;
            return ButtonPressed();
        case TouchPhase::Ended:
        case TouchPhase::Canceled:
            return EventReleased();
        default:
            const Vec2 way = (place - prevMousePosition_) * SniperBalance::CameraSensitivity;
            EventDragged({-way.x, way.y});
            prevMousePosition_ = place;
    }
}

}  // namespace game
