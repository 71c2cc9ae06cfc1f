#include "game/modes/sniper/game_mode_sniper.h"

#include "game/core/sound/music_player.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_node.h"
#include "game/modes/sniper/sniper_gameplay.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/window/ui_system.h"

namespace game {

void GameModeSniper::Init() {
    GameModeDefaultAbstract::Init();
    CountEnemies();
    EventStartGameplay.Add<&GameModeSniper::ShowCounter>(this);
    EnemyCollection::instance->EventEnemyKill.Add<&GameModeSniper::ShowEnemiesLeft>(this);
    SniperShooter::EventAllTargetsKilled.Add<&GameModeSniper::OnAllTargetsKilled>(this);
    if (SniperGameplay::instance && LevelEndNode::instance)
        LevelEndNode::instance->AddRestriction(*GameModeController::instance,
                                               LocalizedConstants::SniperError);
}

void GameModeSniper::DeInit() {
    EventStartGameplay.Remove<&GameModeSniper::ShowCounter>(this);
    if (EnemyCollection::instance)
        EnemyCollection::instance->EventEnemyKill.Remove<&GameModeSniper::ShowEnemiesLeft>(this);
    SniperShooter::EventAllTargetsKilled.Remove<&GameModeSniper::OnAllTargetsKilled>(this);
    GameModeDefaultAbstract::DeInit();
}

void GameModeSniper::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    GameModeDefaultAbstract::GetMainMenuParameters(hasMenu, parameters);
    parameters = {};
}

// --- the goal

void GameModeSniper::OnAllTargetsKilled() {
    if (LevelEndNode::instance) LevelEndNode::instance->RemoveRestriction(*GameModeController::instance);
    if (LevelManager::instance->IsLastLevel()) WinLevel();
}

// --- the end

void GameModeSniper::WinLevel() {
    if (!LevelManager::instance->IsLastLevel()) return EventCompleteLevel();
    EventEndGameplay();
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    if (finishMission) finishMission();
    if (!showMissions) return EventCompleteLevel();
    if (!UISystem::Has(typeid(UIMissionsRewardScreen))) return ShowMissions();
    // The missions open in the same moment in which the reward screen has closed; otherwise the level would
    // be seen for a moment in between.
    UISystem::Get<UIMissionsRewardScreen>().Hidden.Add<&GameModeSniper::ShowMissions>(this);
    UISystem::BuildAndShow<UIMissionsRewardScreen>();
}

void GameModeSniper::ShowMissions() {
    showMissions([] { EventCompleteLevel(); });
}

}  // namespace game
