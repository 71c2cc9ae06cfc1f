#include "game/level/flow/boss_mode.h"

#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/contract_rewards.h"
#include "game/level/flow/last_hit.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/start_shop.h"
#include "game/level_shop/proposal_controller.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/ui_connector.h"

namespace game {
namespace {
constexpr float kBarDelay = 1;       // seconds after the start until the boss's health is shown
constexpr float kDeathDelay = 1.5f;  // seconds from the boss's death to the victory
}  // namespace

void GameModeBossAbstract::Init() {
    GameMode::Init();
    isBossDead_ = false;
    EnemyCollection::instance->EventEnemyKill.Add<&GameModeBossAbstract::OnEnemyDeath>(this);
    EnemyCollection::instance->EventPreHit.Add<&GameModeBossAbstract::OnPreHit>(this);
    IBossable::EventHealthChanged.Add<&GameModeBossAbstract::ShowHealth>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&GameModeBossAbstract::OnRevive>(this);
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(false);
    // The exit stays locked, so that the hero can't walk out of the fight.
    if (LevelEndNode* exit = LevelEndNode::instance.Get()) {
        exit->HideMessage = true;
        exit->AddRestriction(*BossFightController::instance, {});
    }
}

void GameModeBossAbstract::DeInit() {
    GameMode::DeInit();
    shelter_.reset();
    IBossable::EventHealthChanged.Remove<&GameModeBossAbstract::ShowHealth>(this);
}

void GameModeBossAbstract::StartIntro() {
    BringHeroIn();
    BossFightController::instance->EventIntroEnded.AddOnce<&GameModeBossAbstract::RaiseIntroEnded>(this);
    BossFightController::instance->StartIntro();
}

void GameModeBossAbstract::OnStartLevel() {
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->HideProgressBar();
    SingletonTimer::AddTimer(kBarDelay, this, [this] {
        if (UIBossHpBar* bar = UiHpBar()) bar->Show();
    });
    if (CameraController2::instance) CameraController2::instance->StartGame();
    BossFightController::instance->OnLevelStart();
    EventStartGameplay();
}

void GameModeBossAbstract::ShowHealth(float now, float max) {
    if (UIBossHpBar* bar = UiHpBar()) bar->AnimateHealth(now, max);
}

void GameModeBossAbstract::OnPreHit(EnemyFSM& enemy) {
    if (!IsTheBoss(enemy) || !enemy.IsLastHit()) return;
    ShowLastHit(SlowMoAnimSO::Type::Boss);
}

void GameModeBossAbstract::OnEnemyDeath(EnemyFSM& enemy) {
    if (!IsTheBoss(enemy)) return;
    isBossDead_ = true;
    shelter_.emplace();  // the boss's poison still works, and shots are on their way
    if (LevelEndNode::instance) LevelEndNode::instance->LookOpen();
    SingletonTimer::AddTimer(kDeathDelay, this, [this] { WinLevel(); });
}

// A hero who died with the boss has not won, unless he is revived.
void GameModeBossAbstract::WinLevel() {
    const PlayerInventory& inventory = *PlayerInventory::instance;
    if (PlayerStatsHandler::instance->Dead() && !inventory.WillRevive() && !inventory.IsReviving()) return;
    if (UIBossHpBar* bar = UiHpBar()) bar->Hide();
    Finish();
}

// Without this, a hero revived after the boss's death would be left in a level that has no way out.
void GameModeBossAbstract::OnRevive() {
    if (isBossDead_) SingletonTimer::AddTimer(kDeathDelay, this, [this] { WinLevel(); });
}

// --- the boss of a contract

bool GameModeBoss::IsTheBoss(const EnemyFSM& enemy) const { return enemy.IsBoss(); }

UIBossHpBar* GameModeBoss::UiHpBar() const {
    return UIConnector::instance ? UIConnector::instance->uiBossHPBar.Get() : nullptr;
}

void GameModeBoss::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    GameMode::GetMainMenuParameters(hasMenu, parameters);
    parameters = {.Instantly = false, .WithMenuButtons = !IsInEventLevel(), .WithPlayButton = false};
}

void GameModeBoss::Finish() {
    if (std::exchange(isFinished_, true)) return;
    EventEndGameplay();
    BookContractRewards();
    ShowContractRewards([] { EventCompleteLevel(); });
}

// --- the boss of a tower

void GameModeEventBoss::Init() {
    GameModeBossAbstract::Init();
    ProposalController::Closed.Add<&GameModeEventBoss::CloseProposalScreen>(this);
}

void GameModeEventBoss::DeInit() {
    GameModeBossAbstract::DeInit();
    ProposalController::Closed.Remove<&GameModeEventBoss::CloseProposalScreen>(this);
}

bool GameModeEventBoss::IsTheBoss(const EnemyFSM& enemy) const {
    return dynamic_cast<const IBossable*>(&enemy);
}

UIBossHpBar* GameModeEventBoss::UiHpBar() const {
    return UIConnector::instance ? UIConnector::instance->uiBossHPBarTesla.Get() : nullptr;
}

void GameModeEventBoss::OnStartLevel() {
    if (!NeedToShowProposalScreen()) return GameModeBossAbstract::OnStartLevel();
    ShowStartShop();
}

void GameModeEventBoss::CloseProposalScreen() {
    PlayerStatsHandler::instance->SaveHealthArmor();
    GameModeBossAbstract::OnStartLevel();
}

}  // namespace game
