#include "game/menu/pause_screen.h"

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "game/base/game_speed.h"
#include "game/menu/ingame_settings.h"

namespace game {

void UIPauseScreen::Appear() {
    Object().SetActive(true);
    GameSpeed::Pause(true);
    ShowSound();
}

// The same switch as in the settings.
void UIPauseScreen::SwitchSound() {
    UISettings::SoundButtonClicked();
    ShowSound();
}

void UIPauseScreen::ShowSound() {
    if (IngameSettings::instance) soundImg->sprite = soundSpr[IngameSettings::IsSoundMuted()];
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
