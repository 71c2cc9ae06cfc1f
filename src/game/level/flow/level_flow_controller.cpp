#include "game/level/flow/level_flow_controller.h"

#include "game/character/character.h"
#include "game/character/character_fx.h"
#include "game/character/player_stats_handler.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/level_progress.h"
#include "game/level/flow/before_play.h"
#include "game/level/flow/game_mode.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/timed_invincibility.h"
#include "game/player/inventory/player_inventory.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"

namespace game {
namespace {
constexpr float kInvincibleAfterRevive = 4;  // seconds
}  // namespace

void LevelFlowController::OnCreated() {
    UISystem::EventJoystickEnabled.Add<&LevelFlowController::OnWindowWantsJoystick>(this);
}

void LevelFlowController::OnWindowWantsJoystick(bool enabled) {
    if (enabled) {
        controller.AllowMovement();
    } else {
        controller.StopControlsAndMovement();
    }
}

void LevelFlowController::OnStarted() {
    EventInitStarted();
    if (PlayerStatsHandler::instance)
        PlayerStatsHandler::instance->EventDeath.Add<&LevelFlowController::OnPlayerDeath>(this);
    gameMode_ = &GameModeController::instance->ChooseGameMode();

    GameMode::EventIntroEnded.Add<&LevelFlowController::StartMainMenu>(this);
    GameMode::EventStartGameplay.Add<&LevelFlowController::StartGameplay>(this);
    GameMode::EventEndGameplay.Add<&LevelFlowController::EndGameplay>(this);
    GameMode::EventCompleteLevel.Add<&LevelFlowController::CompleteLevel>(this);
    GameMode::EventFailLevel.Add<&LevelFlowController::FailLevelFromGameMode>(this);

    gameMode_->Init();
    gameMode_->GetMainMenuParameters(hasMenu_, parameters_);
    UIBlocker::Show();
    StartRoutine(SkipFrame());
}

void LevelFlowController::OnDestroyed() {
    if (gameMode_) gameMode_->DeInit();
}

// --- before play

Routine LevelFlowController::SkipFrame() {
    co_await NextTick();
    if (hasMenu_ && BeforePlay::news && BeforePlay::news->NeedToShowOnboarding()) {
        controller.StopControlsAndMovement();
        BeforePlay::EventNewsEnded.AddOnce<&LevelFlowController::OnAllOnboardingsEnded>(this);
        BeforePlay::news->ShowOnboarding();
        co_return;
    }
    UIBlocker::Hide();
    if (CurrentFlow() == LevelFlowType::EventTower) {
        controller.StopControlsAndMovement();
    } else {
        controller.AllowControls();
    }
    StartIntro();
}

void LevelFlowController::OnAllOnboardingsEnded() {
    UIBlocker::Hide();
    BeforePlay::EventNewsEnded.Remove<&LevelFlowController::OnAllOnboardingsEnded>(this);
    if (CurrentFlow() != LevelFlowType::EventTower) controller.AllowControls();
    StartIntro();
}

void LevelFlowController::StartIntro() {
    Gameplay::introStarted = true;
    gameMode_->StartIntro();
    EventIntroStarted();
}

void LevelFlowController::StartMainMenu() {
    if (!hasMenu_) return StartLevel();
    // In the tower event's hub the hero can't walk.
    const bool inHub = CurrentFlow() == LevelFlowType::EventTower;
    if (inHub || parameters_.WithPlayButton || gameMode_->NeedToShowProposalScreen()) {
        controller.StopControlsAndMovement();
    } else {
        controller.AllowMovement();
        // A player who already steers wants to play, not to read a menu.
        if (controller.JoystickAppeared()) return StartLevel();
    }
    BeforePlay::EventStartLevel.AddOnce<&LevelFlowController::OnStartLevel>(this);
    BeforePlay::EventMenuWanted();
}

void LevelFlowController::OnStartLevel() {
    BeforePlay::EventStartLevel.Remove<&LevelFlowController::OnStartLevel>(this);
    StartLevel();
}

void LevelFlowController::StartLevel() {
    levelStarted_ = true;
    UISystem::ActivateGameplayCountersState();
    gameMode_->OnStartLevel();
    EventLevelStarted();
}

// --- play and its end

void LevelFlowController::StartGameplay() {
    Gameplay::begun = true;
    controller.AllowMovement();
    EventGameplayStarted();
}

void LevelFlowController::EndGameplay() {
    if (outcome_ != Outcome::Open) return;
    outcome_ = Outcome::Ended;
    controller.EndControls();
    Gameplay::begun = false;
    EventGameplayEnded();
}

void LevelFlowController::CompleteLevel() {
    if (outcome_ == Outcome::Completed || outcome_ == Outcome::Failed) return;
    outcome_ = Outcome::Completed;
    Gameplay::begun = false;  // rules out a pause, which would hold up the way to the next level
    LevelProgress::EventCompleteLevel();
    EventLevelCompleted();
}

void LevelFlowController::Fail(bool died) {
    if (outcome_ != Outcome::Open) return;
    outcome_ = Outcome::Failed;
    if (ReviveController::instance) ReviveController::instance->StopFlow();
    LevelProgress::EventFailLevel();
    EventLevelFailed(died);
}

void LevelFlowController::OnPlayerDeath() {
    if (outcome_ != Outcome::Open) return;
    if (PlayerInventory::instance && PlayerInventory::instance->WillRevive()) return EventRevived();
    const EventType event = CurrentEvent();
    if (event == EventType::None || !ReviveController::instance) return Fail(true);
    ReviveController::instance->ReviveFlowResultAcquired
        .AddOnce<&LevelFlowController::OnReviveFlowResultAcquired>(this);
    ReviveController::instance->InitiateReviveFlow(event);
}

void LevelFlowController::OnReviveFlowResultAcquired(ReviveController& sender, const ReviveResult& result) {
    sender.ReviveFlowResultAcquired.Remove<&LevelFlowController::OnReviveFlowResultAcquired>(this);
    if (!IsPerformed(result.Kind)) return Fail(true);
    PlayerStatsHandler::instance->Revive();
    CharacterTimedInvincibility::AddTo(*Character::instance, kInvincibleAfterRevive);
    Character::instance->Fx().PlayReviveWithImmortality();
}

}  // namespace game
