#include "game/level/flow/default_modes.h"

#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/core/features/quests.h"
#include "game/core/save/states_flow.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/contract_rewards.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/last_hit.h"
#include "game/level/flow/player_transitions_handler.h"
#include "game/level/flow/start_shop.h"
#include "game/level_shop/proposal_controller.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/ui/hud/goal_counter.h"

namespace game {
namespace {
constexpr float kWinDelay = 1;     // seconds after the exit has set off
constexpr float kQuestsDelay = 2;  // seconds after the hero has reached the exit

bool IsTutorialLevel() {
    return LevelManager::instance->IsTutorial() && CurrentFlow() != LevelFlowType::Missions;
}

// The exit waits while the player looks at his quests or rewards; this lets it leave.
void LetExitLeave() {
    if (LevelEndNode::instance) LevelEndNode::instance->RiseManually();
}
}  // namespace

// --- elevators

void GameModeWithElevatorsIntro::Init() {
    GameMode::Init();
    if (LevelEndNode* exit = LevelEndNode::instance.Get()) {
        exit->EventPlayerEnterStarted.Add<&GameModeWithElevatorsIntro::OnElevatorPlayerEntered>(this);
        exit->EventPlayerRiseEnded.Add<&GameModeWithElevatorsIntro::OnElevatorPlayerRiseEnded>(this);
    }
}

void GameModeWithElevatorsIntro::StartIntro() {
    if (PlayerTransitionsHandler::instance) PlayerTransitionsHandler::instance->StartAnimation();
    ElevatorStart* elevator = ElevatorStart::instance.Get();
    if (CameraController2::instance) CameraController2::instance->InitialZoomOut(!elevator);
    if (!elevator) return RaiseIntroEnded();
    elevator->EventArrived.Add<&GameModeWithElevatorsIntro::RaiseIntroEnded>(this);
    elevator->StartRoutine(elevator->StartAnimation());
}

bool GameModeWithElevatorsIntro::IsContractStartLevel() const {
    return LevelManager::instance->CurrentLevelIndex() == 0;
}

UIGoalCounter* GameModeWithElevatorsIntro::Counter() const { return UIGoalCounter::ForMode(GameModeType()); }

void GameModeWithElevatorsIntro::ShowCounter() {
    if (UIGoalCounter* counter = Counter()) counter->Appear();
}

void GameModeWithElevatorsIntro::CountEnemies() {
    if (UIGoalCounter* counter = Counter()) counter->Init();
    CountAgain();
    EventStartGameplay.Add<&GameModeWithElevatorsIntro::CountAgain>(this);
    EnemyCollection::EventNewEnemyAdded.Add<&GameModeWithElevatorsIntro::CountNewEnemy>(this);
}

void GameModeWithElevatorsIntro::CountAgain() {
    if (UIGoalCounter* counter = Counter())
        counter->SetCounterText(std::to_string(EnemyCollection::instance->GetEnemiesLeft()));
}

// Also called for an enemy who has changed sides. He has no role any more, and would be counted twice now, as
// his old FSM still exists.
void GameModeWithElevatorsIntro::CountNewEnemy(EnemyFSM& enemy) {
    if (enemy.Role() != UnitRole::None) CountAgain();
}

void GameModeWithElevatorsIntro::ShowEnemiesLeft(EnemyFSM&) {
    if (UIGoalCounter* counter = Counter()) counter->ShowLeft(EnemyCollection::instance->GetEnemiesLeft());
}

void GameModeWithElevatorsIntro::OnElevatorPlayerEntered() {
    ElevatorPlayerEntered();
    EventEndGameplay();
}

// --- the common level

void GameModeDefaultAbstract::Init() {
    GameModeWithElevatorsIntro::Init();
    if (EnemyCollection::instance)
        EnemyCollection::instance->EventPreHit.Add<&GameModeDefaultAbstract::OnPreHit>(this);
    if (LevelProgressNodeHandler* progress = LevelProgressNodeHandler::instance.Get()) {
        if (IsTutorialLevel()) {
            progress->SetNodeActive(false);
        } else {
            progress->ShowProgressBar(false);
        }
    }
    ProposalController::Closed.Add<&GameModeDefaultAbstract::CloseProposalScreen>(this);
}

void GameModeDefaultAbstract::DeInit() {
    ProposalController::Closed.Remove<&GameModeDefaultAbstract::CloseProposalScreen>(this);
}

void GameModeDefaultAbstract::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    GameMode::GetMainMenuParameters(hasMenu, parameters);
    parameters = {
        .Instantly = !ElevatorStart::instance,
        .WithMenuButtons = !LevelManager::instance->IsTutorial() && !IsInEventLevel(),
        .WithPlayButton = NeedToShowProposalScreen(),
    };
}

void GameModeDefaultAbstract::OnStartLevel() {
    LevelProgressNodeHandler::HideProgressBarSoon();
    if (NeedToShowProposalScreen()) {
        ShowStartShop();
    } else {
        if (CameraController2::instance) CameraController2::instance->StartGame();
        EventStartGameplay();
    }
}

void GameModeDefaultAbstract::CloseProposalScreen() {
    PlayerStatsHandler::instance->SaveHealthArmor();
    if (CameraController2::instance) CameraController2::instance->StartGame();
    TutorialState::instance->OnboardingShop.SetValue(false);
    EventStartGameplay();
}

void GameModeDefaultAbstract::OnPreHit(EnemyFSM& enemy) {
    // GameModeMiniBoss shows the mini boss's last hit itself.
    const bool isMiniBoss = dynamic_cast<const WalkingBossFSM*>(&enemy);
    if (isMiniBoss || EnemyCollection::instance->GetEnemiesLeft() > 1 || !enemy.IsLastHit()) return;
    ShowLastHit(SlowMoAnimSO::Type::Regular);
}

void GameModeDefaultAbstract::OnElevatorPlayerEntered() {
    GameModeWithElevatorsIntro::OnElevatorPlayerEntered();
    if (IsTutorialLevel() || LevelManager::instance->IsLastLevel()) return;
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->ShowProgressBar(true);
    if (!Quests::Get().NeedToVisualizeCompletedQuests()) return;
    LevelEndNode::instance->ManualRise = true;
    SingletonTimer::AddTimer(kQuestsDelay, LevelEndNode::instance.Get(),
                             [] { Quests::Get().ShowCompletedQuests(&LetExitLeave); });
}

void GameModeDefaultAbstract::OnElevatorPlayerRiseEnded() {
    GameModeWithElevatorsIntro::OnElevatorPlayerRiseEnded();
    SingletonTimer::AddTimer(kWinDelay, this, [this] { WinLevel(); });
}

// --- the ordinary level

void GameModeDefault::Init() {
    GameModeDefaultAbstract::Init();
    if (!EnemyCollection::instance || EnemyCollection::AllEnemies().empty()) return;
    CountEnemies();
    EventStartGameplay.Add<&GameModeDefault::ShowCounter>(this);
    EnemyCollection::instance->EventEnemyKill.Add<&GameModeDefault::ShowEnemiesLeft>(this);
}

void GameModeDefault::DeInit() {
    GameModeDefaultAbstract::DeInit();
    EventStartGameplay.Remove<&GameModeDefault::ShowCounter>(this);
}

// Shows the end of the tutorial. The modes with bosses or hostages do that themselves.
void GameModeDefault::OnElevatorPlayerEntered() {
    GameModeDefaultAbstract::OnElevatorPlayerEntered();
    if (!IsTutorialLevel() || !LevelManager::instance->IsLastLevel()) return;
    LevelEndNode::instance->ManualRise = true;
    BookContractRewards();
    ShowContractRewards(&LetExitLeave);
}

}  // namespace game
