#include "game/menu/pause_screen.h"

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "game/base/game_speed.h"

namespace game {

void UIPauseScreen::Appear() {
    Object().SetActive(true);
    GameSpeed::Pause(true);
}

void UIPauseScreen::Return() {
    Object().SetActive(false);
    GameSpeed::Pause(false);
}

void PauseKey::OnFrame() {
    if (!Input::KeyDown("Escape")) return;
    if (screen->Object().ActiveSelf()) {
        screen->Return();
    } else if (!GameSpeed::IsPaused()) {  // not during an advert
        screen->Appear();
    }
}

}  // namespace game
