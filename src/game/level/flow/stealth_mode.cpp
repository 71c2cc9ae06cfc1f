#include "game/level/flow/stealth_mode.h"

#include "game/core/sound/music_player.h"
#include "game/core/text/localized_string.h"
#include "game/level/flow/game_mode_controller.h"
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

// A player who is used to fighting would otherwise run at the first guard.
void GameModeStealth::Warn() {
    // In a contract the hero is armed, and for a mission he may have bought a weapon.
    if (AttackerModule::instance && AttackerModule::instance->Weapon()) return;
    if (UIGameMenu* menu = UIConnector::GetGameMenu()) menu->SetFlyingMessage(kZero, kUnarmed);
}

void GameModeStealth::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    GameModeDefaultAbstract::GetMainMenuParameters(hasMenu, parameters);
    parameters = {};
}

// The end of the last level is saved now, so the mission's rewards must be saved with it.
void GameModeStealth::OnElevatorPlayerEntered() {
    GameModeDefaultAbstract::OnElevatorPlayerEntered();
    if (LevelManager::instance->IsLastLevel()) BookMission();
}

void GameModeStealth::BookMission() {
    if (std::exchange(isMissionBooked_, true)) return;
    if (finishMission) finishMission();
    if (UISystem::Has(typeid(UIStealthRewardScreen))) UISystem::Build<UIStealthRewardScreen>();
    if (!HasMissionsReward()) return;
    UISystem::Build<UIMissionsRewardScreen>();
    UISystem::Get<UIMissionsRewardScreen>().Book();
}

void GameModeStealth::WinLevel() {
    if (!LevelManager::instance->IsLastLevel()) return EventCompleteLevel();
    BookMission();  // not booked yet if the level was won without its exit
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    GameModeController::instance->StartRoutine(ShowRewards());
}

bool GameModeStealth::HasMissionsReward() const {
    return UISystem::Has(typeid(UIMissionsRewardScreen)) && showMissions;
}

Routine GameModeStealth::ShowRewards() {
    if (UISystem::Has(typeid(UIStealthRewardScreen))) {
        UISystem::Show<UIStealthRewardScreen>();
        co_await UIWindowExtensions::WaitForHideRoutine(&UISystem::Get<UIStealthRewardScreen>());
    }
    if (!HasMissionsReward()) co_return ShowMissions();
    // The missions appear in the moment in which this screen is gone, or the level would flash in between.
    UISystem::Get<UIMissionsRewardScreen>().Hidden.Add<&GameModeStealth::ShowMissions>(this);
    UISystem::Show<UIMissionsRewardScreen>();
}

void GameModeStealth::ShowMissions() {
    if (!showMissions) return EventCompleteLevel();
    showMissions([] { EventCompleteLevel(); });
}

}  // namespace game
