#include "game/level/flow/level_start_functions.h"

#include "game/character/player_stats_handler.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/core/sound/music_player.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/player/inventory/player_inventory.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"

namespace game {

void LevelStartFunctions::OnCreated() {
    Gameplay::going = Gameplay::begun = Gameplay::introStarted = Gameplay::atGuns = false;
    GetComponent<LevelFlowController>()->EventInitStarted.Add<&LevelStartFunctions::OnInitStarted>(this);
    LevelFlowController::EventGameplayStarted.Add<&LevelStartFunctions::OnGameplayStarted>(this);
}

void LevelStartFunctions::OnDestroyed() {
    Gameplay::going = Gameplay::begun = Gameplay::introStarted = Gameplay::atGuns = false;
}

void LevelStartFunctions::OnInitStarted() {
    CheckLeaveFromDeathScreen();
    if (MusicPlayer* music = MusicPlayer::instance.Get()) {
        music->PlayLevelFlowMusic(CurrentFlow());
        music->GoSilent();
    }
    SingletonHaptic::HasHaptic = KeyValueStore::Shared().Get(SingletonHaptic::kMutedKey, 0) != 1;
}

// A player who closed the game on the death screen loses his items all the same.
void LevelStartFunctions::CheckLeaveFromDeathScreen() {
    CharacterState& character = *CharacterState::instance;
    if (!character.Runner.Value()) return;
    PlayerStatsHandler::ResetState();
    PlayerInventory::ClearPrefs();
    Gameplay::EventContractEnded();
    character.Runner.SetValue(false);
}

void LevelStartFunctions::OnGameplayStarted() {
    if (MusicPlayer::instance) MusicPlayer::instance->GoNormal();
    if (UIGameMenu* menu = UIConnector::GetGameMenu()) menu->Appear();
    Gameplay::going = true;
    levelStartTime_ = Time::UnscaledNow();
    if (GameModeController::instance->IsContractStartLevel()) EventContractGameplayStarted();
}

int LevelStartFunctions::CalculateLevelTimeElapsed() const {
    return static_cast<int>(Time::UnscaledNow() - levelStartTime_);
}

}  // namespace game
