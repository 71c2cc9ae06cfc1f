#include "game/level/flow/gem_rush_mode.h"

#include "game/base/hierarchy_ext.h"
#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/core/sound/music_player.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/golden_johnny.h"
#include "game/feel/crawling_module.h"
#include "game/level/flow/last_hit.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/intros/intros.h"
#include "game/level_content/pickups/collectable_item.h"
#include "game/level_shop/proposal_manager.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/screens/results/gem_rush_screen.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kResultDelay = 1.5f;  // seconds after the hero has reached the exit
constexpr float kCloseDelay = 2.2f;   // seconds after the exit has set off

bool HasResultScreen() { return UISystem::Has(typeid(UIGemRushScreen)); }
}  // namespace

void GameModeGemRush2::Init() {
    GameModeWithElevatorsIntro::Init();
    goldJohnnies_.clear();
    for (GoldenJohnnyFSM* golden : Find<GoldenJohnnyFSM>()) {
        goldJohnnies_.push_back(golden);
        golden->Object().SetActive(false);  // hidden until the intro begins
    }
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(false);
    CountEnemies();
    EventStartGameplay.Add<&GameModeGemRush2::ShowCounter>(this);
    EnemyCollection::instance->EventEnemyKill.Add<&GameModeGemRush2::ShowEnemiesLeft>(this);
    EnemyCollection::instance->EventPreHit.Add<&GameModeGemRush2::EnemyCollection_OnPrehit>(this);
    if (HasResultScreen()) UISystem::AddHidingListener<&GameModeGemRush2::EndLevel, UIGemRushScreen>(this);
    if (AlertEnabler::instance) AlertEnabler::instance->HasSound = false;
    if (CrawlingModule::instance) CrawlingModule::instance->DisableCrawling();
}

void GameModeGemRush2::DeInit() { EventStartGameplay.Remove<&GameModeGemRush2::ShowCounter>(this); }

void GameModeGemRush2::StartIntro() {
    for (const Ref<GoldenJohnnyFSM>& golden : goldJohnnies_)
        if (golden) golden->Object().SetActive(true);
    BringHeroIn();
    gemRushIntro->EventIntroEnd.AddOnce<&GameModeGemRush2::OnIntroEnd>(this);
    gemRushIntro->InitAndStart();
}

void GameModeGemRush2::OnIntroEnd() {
    if (CameraController2::instance) CameraController2::instance->InitialZoomOut(false);
    EventIntroEnded();
}

bool GameModeGemRush2::IsContractStartLevel() const {
    return LevelManager::instance->CurrentLevelIndex() == 0 && ProposalManager::IsProposalUnique();
}

void GameModeGemRush2::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    hasMenu = true;
    parameters = {.Instantly = false, .WithMenuButtons = !IsInEventLevel(), .WithPlayButton = false};
}

void GameModeGemRush2::OnStartLevel() {
    LevelProgressNodeHandler::HideProgressBarSoon();
    if (CameraController2::instance) CameraController2::instance->StartGame();
    EventStartGameplay();
}

void GameModeGemRush2::EnemyCollection_OnPrehit(EnemyFSM& enemy) {
    if (EnemyCollection::instance->GetEnemiesLeft() > 1 || !enemy.IsLastHit()) return;
    ShowLastHit(SlowMoAnimSO::Type::Regular);
}

// --- the way out: the exit waits until the result screen is closed

void GameModeGemRush2::OnElevatorPlayerEntered() {
    for (CollectableItem* coin : Find<CollectableItem>())
        // Coins in flight are booked at once, so that the result screen counts them.
        if (coin->collectType == CollectableItem::CollectType::flying) coin->Book();
    GameModeWithElevatorsIntro::OnElevatorPlayerEntered();
    if (HasResultScreen()) UISystem::Build<UIGemRushScreen>();  // grants what the player collected
    LevelEndNode::instance->ManualRise = true;
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    SingletonTimer::AddTimer(kResultDelay, this, [this] {
        if (!HasResultScreen()) return EndLevel();
        UISystem::Show<UIGemRushScreen>();
    });
}

void GameModeGemRush2::EndLevel() { LevelEndNode::instance->RiseManually(); }

void GameModeGemRush2::OnElevatorPlayerRiseEnded() {
    GameModeWithElevatorsIntro::OnElevatorPlayerRiseEnded();
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->ShowProgressBar(true);
    SingletonTimer::AddTimer(kCloseDelay, this, [this] { WinLevel(); });
}

}  // namespace game
