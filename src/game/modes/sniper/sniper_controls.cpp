#include "game/modes/sniper/sniper_controls.h"

#include "engine/input/input.h"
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
    const Vec2 part = Input::MousePosition() / Input::ScreenSize();
    const Vec2 place{part.y, part.x};
    if (Input::MouseDown()) {
        prevMousePosition_ = place;
        ButtonPressed();
    }
    if (Input::MouseUp()) EventReleased();
    if (!Input::MouseHeld() || Input::MouseDown()) return;
    const Vec2 way = (place - prevMousePosition_) * SniperBalance::CameraSensitivity;
    EventDragged({-way.x, way.y});
    prevMousePosition_ = place;
}

}  // namespace game
