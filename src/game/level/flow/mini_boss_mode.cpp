#include "game/level/flow/mini_boss_mode.h"

#include "game/base/hierarchy_ext.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/joystick.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/music_player.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/bosses/mini_boss.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/contract_rewards.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/last_hit.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/screens/rewards/hero_presentation_screen.h"
#include "game/screens/rewards/mini_boss_reward_screen.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kRewardDelay = 1;  // seconds from the opening of the case to the reward screen
constexpr float kCameraBackSpeed = 0.25f;

bool HasRewardScreen() { return UISystem::Has(typeid(UIMiniBossRewardScreen)); }
bool IsMiniBoss(const EnemyFSM& enemy) { return dynamic_cast<const WalkingBossFSM*>(&enemy); }
}  // namespace

void GameModeMiniBoss::Init() {
    GameModeDefaultAbstract::Init();
    hasSlowMo_ = false;
    casePlace_.reset();
    MiniBossRewrard::EventCaseDropped.Add<&GameModeMiniBoss::ShowMiniBossRewardScreen>(this);
    if (LevelEndNode::instance && !Find<WalkingBossFSM>().empty())
        LevelEndNode::instance->AddRestriction(*GameModeController::instance,
                                               LocalizedConstants::MiniBossMessage);
    CountEnemies();
    if (HasRewardScreen())
        UISystem::AddHiddenListener<&GameModeMiniBoss::ContinuePlay, UIMiniBossRewardScreen>(this);
    if (UISystem::Has(typeid(UIHeroPresentationScreen))) {
        UISystem::AddShowingListener<&GameModeMiniBoss::OnHeroScreenShowing, UIHeroPresentationScreen>(this);
        UISystem::AddHidingListener<&GameModeMiniBoss::OnHeroScreenHiding, UIHeroPresentationScreen>(this);
    }
    EnemyCollection::instance->EventPreHit.Add<&GameModeMiniBoss::OnPreHit>(this);
    EnemyCollection::instance->EventEnemyKill.Add<&GameModeMiniBoss::OnKill>(this);
    EventStartGameplay.Add<&GameModeMiniBoss::ShowCounter>(this);
}

void GameModeMiniBoss::DeInit() {
    GameModeDefaultAbstract::DeInit();
    shelter_.reset();
    MiniBossRewrard::EventCaseDropped.Remove<&GameModeMiniBoss::ShowMiniBossRewardScreen>(this);
    EventStartGameplay.Remove<&GameModeMiniBoss::ShowCounter>(this);
}

void GameModeMiniBoss::WinLevel() {
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(false);
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    EventEndGameplay();
    if (!LevelManager::instance->IsTutorial()) return EventCompleteLevel();
    BookContractRewards();
    ShowContractRewards([] { EventCompleteLevel(); });
}

void GameModeMiniBoss::OnPreHit(EnemyFSM& enemy) {
    if (IsMiniBoss(enemy) && enemy.IsLastHit()) ShowLastHit();
}

void GameModeMiniBoss::ShowLastHit() {
    if (std::exchange(hasSlowMo_, true)) return;
    game::ShowLastHit(SlowMoAnimSO::Type::Boss);
}

void GameModeMiniBoss::OnKill(EnemyFSM& enemy) {
    ShowEnemiesLeft(enemy);
    if (IsMiniBoss(enemy)) GameModeController::instance->StartRoutine(OnMiniBossDeath());
}

// --- from the mini boss's death until the hero goes on

Routine GameModeMiniBoss::OnMiniBossDeath() {
    ShowLastHit();
    // A hero who died with the mini boss has lost, unless he is revived.
    co_await Until([] { return !PlayerStatsHandler::instance->Dead(); });
    StopPlay();
    if (HasRewardScreen()) UISystem::Build<UIMiniBossRewardScreen>();
    EventMiniBossDeath();
    co_await Until([this] { return casePlace_.has_value(); });
    if (!HasRewardScreen()) co_return ContinuePlay();
    UISystem::Get<UIMiniBossRewardScreen>().SetCaseWorldPosition(*casePlace_);
    co_await Seconds(kRewardDelay);
    UISystem::Show<UIMiniBossRewardScreen>();
}

void GameModeMiniBoss::StopPlay() {
    shelter_.emplace();  // shots are still on their way
    SetControls(false);
    Character::instance->Stop();
    Gameplay::Stop();
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->ShowProgressBar(false);
}

// Hides the enemy counter and the strip of levels while a new hero is presented. That can happen before play,
// when there is no counter yet.
void GameModeMiniBoss::ShowSigns(bool shown) {
    if (UIGoalCounter* counter = Counter()) counter->SetNodeActive(shown && Gameplay::begun);
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(shown);
}

void GameModeMiniBoss::SetControls(bool enabled) {
    if (LevelEndNode::instance) LevelEndNode::instance->HideMessage = !enabled;
    ControlsController& controls = LevelFlowController::instance->controller;
    if (enabled) {
        controls.AllowMovement();
    } else {
        controls.StopControlsAndMovement();
    }
    PlayerStatsHandler::instance->HideBarAndFeedbackOnLevel(enabled);
}

void GameModeMiniBoss::ContinuePlay() {
    shelter_.reset();
    SetControls(true);
    if (LevelEndNode::instance) LevelEndNode::instance->RemoveRestriction(*GameModeController::instance);
    if (CameraController2::instance) CameraController2::instance->ResetCamDistance(kCameraBackSpeed);
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->HideProgressBar();
    UISystem::ActivateGameplayCountersState();  // hides the counters that the reward screen needed
    Gameplay::Resume();
}

}  // namespace game
