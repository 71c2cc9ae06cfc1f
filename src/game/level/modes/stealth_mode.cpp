#include "game/level/modes/stealth_mode.h"

#include "game/core/sound/music_player.h"
#include "game/core/text/localized_string.h"
#include "game/level/modes/game_mode_controller.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/screens/rewards/stealth_reward_screen.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/window/ui_system.h"
#include "game/weapons/attack/attacker_module.h"

namespace game {
namespace {
const LocalizedString kUnarmed{"loc_stealth_unarmed", "NO WEAPON!\nDON'T BE SEEN!"};
}  // namespace

void GameModeStealth::Init() {
    GameModeDefaultAbstract::Init();
    if (UIGoalCounter* counter = Counter()) counter->SetNodeActive(false);
    EventStartGameplay.Add<&GameModeStealth::Warn>(this);
}

void GameModeStealth::DeInit() {
    GameModeDefaultAbstract::DeInit();
    EventStartGameplay.Remove<&GameModeStealth::Warn>(this);
}

// Who fought his way through every level before would run at the first guard.
void GameModeStealth::Warn() {
    if (AttackerModule::instance && AttackerModule::instance->Weapon()) return;  // he bought one
    if (UIGameMenu* menu = UIConnector::GetGameMenu())
        menu->ShowTextAnnouncer(kUnarmed, Color::Hex(0xffeb04), false);
}

void GameModeStealth::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    GameModeDefaultAbstract::GetMainMenuParameters(hasMenu, parameters);
    parameters = {};
}

void GameModeStealth::WinLevel() {
    if (!LevelManager::instance->IsLastLevel()) return EventCompleteLevel();
    EventEndGameplay();
    EndGameMode();
}

void GameModeStealth::EndGameMode() {
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    if (finishMission) finishMission();
    GameModeController::instance->StartRoutine(ShowRewards());
}

Routine GameModeStealth::ShowRewards() {
    if (UISystem::Has(typeid(UIStealthRewardScreen)))
        co_await UISystem::SingleShowRoutine<UIStealthRewardScreen>();
    if (UISystem::Has(typeid(UIMissionsRewardScreen)) && showMissions)
        co_await UISystem::SingleShowRoutine<UIMissionsRewardScreen>();
    const auto complete = [] { EventCompleteLevel(); };
    if (showMissions) {
        showMissions(complete);
    } else {
        complete();
    }
}

}  // namespace game
