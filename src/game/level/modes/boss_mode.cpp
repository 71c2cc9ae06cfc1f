#include "game/level/modes/boss_mode.h"

#include "game/base/timer_service.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/player_transitions_handler.h"
#include "game/level/progression/level_progress_node_handler.h"
#include "game/player/character/camera_controller.h"
#include "game/player/character/character.h"
#include "game/player/feel/gameplay_flow.h"
#include "game/player/inventory/player_inventory.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/ui_connector.h"

namespace game {
namespace {
constexpr float kBarDelay = 1;     // seconds after the start until his health is shown
constexpr float kWinDelay = 1.5f;  // seconds after his death
constexpr float kLastHitDistance = 0.8f, kLastHitSpeed = 0.25f;  // of the camera
}  // namespace

void GameModeBoss::Init() {
    GameMode::Init();
    EnemyCollection::instance->EventEnemyKill.Add<&GameModeBoss::OnEnemyDeath>(this);
    EnemyCollection::instance->EventPreHit.Add<&GameModeBoss::OnPreHit>(this);
    IBossable::EventHealthChanged.Add<&GameModeBoss::ShowHealth>(this);
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(false);
    // Nobody walks out of this fight.
    if (LevelEndNode* exit = LevelEndNode::instance.Get()) {
        exit->HideMessage = true;
        exit->AddRestriction(*BossFightController::instance, {});
    }
}

void GameModeBoss::DeInit() {
    GameMode::DeInit();
    IBossable::EventHealthChanged.Remove<&GameModeBoss::ShowHealth>(this);
}

void GameModeBoss::StartIntro() {
    if (ElevatorStart* elevator = ElevatorStart::instance.Get())
        elevator->StartRoutine(elevator->StartAnimation());
    if (PlayerTransitionsHandler::instance) PlayerTransitionsHandler::instance->StartAnimation();
    BossFightController::instance->EventIntroEnded.AddOnce<&GameModeBoss::RaiseIntroEnded>(this);
    BossFightController::instance->StartIntro();
}

void GameModeBoss::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    GameMode::GetMainMenuParameters(hasMenu, parameters);
    parameters = {.Instantly = false, .WithMenuButtons = true, .WithPlayButton = false};
}

void GameModeBoss::OnStartLevel() {
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->HideProgressBar();
    SingletonTimer::AddTimer(kBarDelay, this, [this] {
        if (UIBossHpBar* bar = UiHpBar()) bar->Show();
    });
    if (CameraController2::instance) CameraController2::instance->StartGame();
    BossFightController::instance->OnLevelStart();
    EventStartGameplay();
}

// --- his health

UIBossHpBar* GameModeBoss::UiHpBar() const {
    return UIConnector::instance ? UIConnector::instance->uiBossHPBar.Get() : nullptr;
}

void GameModeBoss::ShowHealth(float now, float max) {
    if (UIBossHpBar* bar = UiHpBar()) bar->AnimateHealth(now, max);
}

void GameModeBoss::OnPreHit(EnemyFSM& enemy) {
    if (!dynamic_cast<BossBaseFSM*>(&enemy) || !enemy.IsLastHit()) return;
    if (CameraController2::instance)
        CameraController2::instance->ChangeCamDistance(kLastHitDistance, kLastHitSpeed);
    if (GameplayFlow::instance) GameplayFlow::instance->GoSlowMo(SlowMoAnimSO::Type::Boss);
}

void GameModeBoss::OnEnemyDeath(EnemyFSM& enemy) {
    if (dynamic_cast<BossBaseFSM*>(&enemy)) SingletonTimer::AddTimer(kWinDelay, this, [this] { WinLevel(); });
}

// A hero who died with him has not won, unless he comes back.
void GameModeBoss::WinLevel() {
    const PlayerInventory& inventory = *PlayerInventory::instance;
    if (!Character::instance->Enabled() && !inventory.WillRevive() && !inventory.IsReviving()) return;
    if (UIBossHpBar* bar = UiHpBar()) bar->Hide();
    EventEndGameplay();
    if (showRewards)
        showRewards([] { EventCompleteLevel(); });
    else
        EventCompleteLevel();
}

}  // namespace game
