#include "game/menu/pause_screen.h"

#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "game/base/game_speed.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_flow.h"
#include "game/level_content/minigames/mini_game_overlay.h"
#include "game/menu/ingame_settings.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {

void UIPauseScreen::Appear() {
    Object().SetActive(true);
    GameSpeed::Pause(true);
    warning->SetActive(CurrentEvent() != EventType::None);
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
    if (UIButton* back = UIButton::WayBack()) {
        // Whether play goes on behind the window that `back` closes.
        const bool playGoesOn = Gameplay::going && !GameSpeed::IsPaused();
        back->OnPointerDown({});
        back->OnPointerUp({});
        back->Click();
        if (!playGoesOn) return;
    }
    for (MiniGameOverlay* puzzle : World::Current().FindAll<MiniGameOverlay>())
        if (puzzle->IsOpen()) return puzzle->Quit();
    const bool inWindow = UISystem::instance && UISystem::instance->HasOpenWindow();
    // When the hero is dead, the offer to revive him would open behind the pause screen.
    const bool isDead = PlayerStatsHandler::instance && PlayerStatsHandler::instance->Dead();
    if (Gameplay::begun && !isDead && !inWindow && !GameSpeed::IsPaused()) screen->Appear();
}

}  // namespace game
