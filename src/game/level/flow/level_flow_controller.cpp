#include "game/level/flow/level_flow_controller.h"

#include "game/core/save/states_flow.h"
#include "game/economy/rewards/level_progress.h"
#include "game/level/flow/timed_invincibility.h"
#include "game/level/modes/game_mode.h"
#include "game/level/modes/game_mode_controller.h"
#include "game/player/character/character.h"
#include "game/player/character/character_fx.h"
#include "game/player/character/player_stats_handler.h"
#include "game/player/inventory/player_inventory.h"
#include "game/ui/menu/main_menu.h"
#include "game/ui/onboarding/onboarding_manager.h"
#include "game/ui/widgets/blocker.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kInvincibleAfterRevive = 4;  // seconds
}  // namespace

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
    GameMode::EventIntroEnded.Remove<&LevelFlowController::StartMainMenu>(this);
    GameMode::EventStartGameplay.Remove<&LevelFlowController::StartGameplay>(this);
    GameMode::EventEndGameplay.Remove<&LevelFlowController::EndGameplay>(this);
    GameMode::EventCompleteLevel.Remove<&LevelFlowController::CompleteLevel>(this);
    GameMode::EventFailLevel.Remove<&LevelFlowController::FailLevelFromGameMode>(this);
    UIMainMenu::StartLevel.Remove<&LevelFlowController::OnStartLevel>(this);
    OnboardingManager::AllOnboardingsEnded.Remove<&LevelFlowController::OnAllOnboardingsEnded>(this);
    if (gameMode_) gameMode_->DeInit();
}

// --- before play

Routine LevelFlowController::SkipFrame() {
    co_await NextTick();
    OnboardingManager* onboarding = OnboardingManager::instance.Get();
    if (hasMenu_ && onboarding && onboarding->NeedToShowOnboarding()) {
        controller.StopControlsAndMovement();
        OnboardingManager::AllOnboardingsEnded.AddOnce<&LevelFlowController::OnAllOnboardingsEnded>(this);
        onboarding->ShowOnboarding();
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
    OnboardingManager::AllOnboardingsEnded.Remove<&LevelFlowController::OnAllOnboardingsEnded>(this);
    if (CurrentFlow() != LevelFlowType::EventTower) controller.AllowControls();
    StartIntro();
}

void LevelFlowController::StartIntro() {
    introStarted_ = true;
    gameMode_->StartIntro();
    EventIntroStarted();
}

void LevelFlowController::StartMainMenu() {
    if (!hasMenu_) return StartLevel();
    if (parameters_.WithPlayButton || gameMode_->NeedToShowProposalScreen()) {
        controller.StopControlsAndMovement();
    } else {
        controller.AllowMovement();
        // Who already steers wants to play, not to read a menu.
        if (controller.JoystickAppeared()) return StartLevel();
    }
    UIMainMenu::StartLevel.AddOnce<&LevelFlowController::OnStartLevel>(this);
    UISystem::BuildAndShow<UIMainMenu>();
}

void LevelFlowController::OnStartLevel() {
    UIMainMenu::StartLevel.Remove<&LevelFlowController::OnStartLevel>(this);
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
    gameplayIsGoing_ = true;
    controller.AllowMovement();
    EventGameplayStarted();
}

void LevelFlowController::EndGameplay() {
    if (outcome_ != Outcome::Open) return;
    outcome_ = Outcome::Ended;
    controller.EndControls();
    gameplayIsGoing_ = false;
    EventGameplayEnded();
}

void LevelFlowController::CompleteLevel() {
    if (outcome_ == Outcome::Completed || outcome_ == Outcome::Failed) return;
    outcome_ = Outcome::Completed;
    LevelProgress::EventCompleteLevel();
    EventLevelCompleted();
}

void LevelFlowController::Fail(bool died) {
    if (outcome_ != Outcome::Open) return;
    outcome_ = Outcome::Failed;
    EventLevelFailed(died);
}

void LevelFlowController::OnPlayerDeath() {
    if (outcome_ != Outcome::Open) return;
    if (PlayerInventory::instance && PlayerInventory::instance->WillRevive()) return EventRevived();
    EventType event;
    if (!LevelManagerState::TryGetCurrentEventType(event) || !ReviveController::instance) return Fail(true);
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
