#include "game/level/flow/level_end_functions.h"

#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/base/game_speed.h"
#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/joystick.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/features/live_events.h"
#include "game/core/features/reports.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/core/sound/music_player.h"
#include "game/economy/rewards/level_progress.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level/flow/mini_boss_mode.h"
#include "game/level/flow/zub_ad_functions.h"
#include "game/level_shop/proposal_manager.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/results/death_screen.h"
#include "game/screens/results/event_death_screen.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "game/ui/window/ui_system.h"
#include "game/weapons/attack/attacker_module.h"

namespace game {
namespace {
constexpr float kDeathScreenDelay = 0.6f;  // seconds
constexpr float kCameraStopDelay = 1.2f;

bool InEvent() { return CurrentEvent() != EventType::None; }
bool InCoreLoop() { return CurrentFlow() == LevelFlowType::Core; }
int LevelNumber() { return LevelManager::instance->GetLevelLinearIndex() + 1; }
void EnableCamera(bool enabled) {
    if (CameraController2::instance) CameraController2::instance->SetEnabled(enabled);
}
}  // namespace

void LevelEndFunctions::OnCreated() {
    LevelFlowController& flow = *GetComponent<LevelFlowController>();
    flow.EventLevelFailed.Add<&LevelEndFunctions::OnFailed>(this);
    flow.EventLevelCompleted.Add<&LevelEndFunctions::OnCompleted>(this);
}

void LevelEndFunctions::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&LevelEndFunctions::ProceedLevelProgress>(GameModeMiniBoss::EventMiniBossDeath);
    Listen<&LevelEndFunctions::OnGameplayEnded>(LevelFlowController::EventGameplayEnded);
    Listen<&LevelEndFunctions::IncreaseLevelData>(UIBossContractsScreen::EventLocationChanging);
}

void LevelEndFunctions::OnStarted() {
    if (EnemyCollection::instance)
        EnemyCollection::instance->EventEnemyKill.Add<&LevelEndFunctions::CountKill>(this);
}

// --- a level that was won

void LevelEndFunctions::OnGameplayEnded() {
    isGameplayEnded_ = true;
    EventGameplayFinished();
    if (LevelManager::instance->IsLastLevel()) {
        EventContractLastGameplayEnded();
        Gameplay::EventContractEnded();
    }
    EventLevelEnd();
    ProceedLevelProgress();
}

void LevelEndFunctions::ProceedLevelProgress() {
    if (!isLevelProceed_) EventProceedLevel();
    LevelProgress::EventLevelSaved();
    LevelManager::instance->SaveIncrementedLevel();
    KeyValueStore::Shared().Flush();
    if (std::exchange(isLevelProceed_, true)) return;
    if (!InCoreLoop()) return;
    const bool inShop = IsShop(LevelManager::instance->GetLevelGameMode());
    LevelEventWrapper::TrackLevelCompleted(LevelNumber(), killsN.Value(),
                                           inShop ? "" : Reports::Get().LevelSnapshot());
}

void LevelEndFunctions::OnCompleted() {
    if (World::Current().SceneLoadPending()) return;
    if (FinishInstantly) return FinishLevelInstantly();
    if (isGameplayEnded_) {
        EnableCamera(false);
        GameSpeed::Set(1);  // the slow motion of the last hit may still run
    } else {
        ProceedLevelProgress();
    }
    EndLevelAfterTransition();
}

void LevelEndFunctions::FinishLevelInstantly() {
    if (!isGameplayEnded_) ProceedLevelProgress();
    EndLevel();
}

void LevelEndFunctions::EndLevelAfterTransition() {
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilentInstantly();
    AfterTransition<&LevelEndFunctions::EndLevelBehindTransition>();
}

void LevelEndFunctions::EndLevelBehindTransition() {
    if (ShouldShowEndLevelInterstitial()) {
        ZubAdFunctions::ShowInterstitialAtEnd([this] { EndLevel(); });
    } else {
        EndLevel();
    }
}

bool LevelEndFunctions::ShouldShowEndLevelInterstitial() {
    return LevelManager::instance->IsLastLevel() || CurrentEvent() == EventType::Tesla;
}

template <auto Method>
void LevelEndFunctions::AfterTransition() {
    UITransition* transition = UIConnector::GetTransition();
    if (!transition) return (this->*Method)();
    transition->EventInEnd.AddOnce<Method>(this);
    transition->In();
}

void LevelEndFunctions::IncreaseLevelData() {
    LevelManager::instance->LoadSavedData();
    isLevelIncreased_ = true;
}

void LevelEndFunctions::EndLevel() {
    if (isLevelIncreased_) {
        LevelManager::instance->LoadLevel();
    } else {
        LevelManager::instance->LoadNextLevel();
    }
}

// --- a level that was lost

void LevelEndFunctions::StopPlay(bool died) {
    Character* hero = Character::instance.Get();
    if (died && hero && CameraController2::instance)
        CameraController2::instance->Target = &hero->SkinHost().HitBone();
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    if (LevelEndNode::instance) LevelEndNode::instance->SetEnabled(false);
    if (hero) hero->SetEnabled(false);
    if (AttackerModule::instance) AttackerModule::instance->SetEnabled(false);
    if (PlayerTargetUnit::instance) PlayerTargetUnit::instance->DisableTargeting();
}

void LevelEndFunctions::OnFailed(bool died) {
    StopPlay(died);
    if (InCoreLoop())
        ZubWrapper::TrackLevelFailed(LevelNumber(), killsN.Value(), Reports::Get().LevelSnapshot());
    // A player who closes the game on the death screen loses his items at the next start. This does not hold
    // for events, as he would lose those of the core loop.
    CharacterState::instance->Runner.SetValue(!InEvent());
    LevelEventWrapper::ResetTrackLevel();
    if (Joystick::instance) Joystick::instance->Appear(false);
    PlayerStatsHandler::ResetState();
    LevelManager::instance->ResetSavedLevel();
    if (UIBossHpBar* bar = GameModeController::GetUiHpBar()) bar->Hide();
    if (!InEvent() && UISystem::Has(typeid(UIDeathScreen)))
        UISystem::Build<UIDeathScreen>();  // grants the consolation prize
    KeyValueStore::Shared().Flush();

    SingletonTimer::AddTimer(kDeathScreenDelay, this, [this] { ShowDeathScreen(); });
    SingletonTimer::AddTimer(kCameraStopDelay, this, [] { EnableCamera(false); });
    EventLevelFailed();
    Gameplay::EventLost();
}

void LevelEndFunctions::ShowDeathScreen() {
    GameSpeed::Set(1);  // ends the slow motion of the hero's death
    if (InEvent()) return ShowEventDeathScreen();
    if (!UISystem::Has(typeid(UIDeathScreen))) return OnContractRestarted();
    UIDeathScreen::EventContractRestarted.AddOnce<&LevelEndFunctions::OnContractRestarted>(this);
    UIDeathScreen::EventContractContinued.AddOnce<&LevelEndFunctions::ContinueLevelOnDeath>(this);
    UISystem::Show<UIDeathScreen>();
}

void LevelEndFunctions::OnContractRestarted() {
    AfterTransition<&LevelEndFunctions::RestartContractOnDeath>();
}

void LevelEndFunctions::RestartContractOnDeath() {
    Gameplay::EventContractEnded();
    CharacterState::instance->Runner.SetValue(false);
    LevelManager::instance->RestartContractOnDeath();
}

void LevelEndFunctions::ContinueLevelOnDeath() {
    CharacterState::instance->Runner.SetValue(false);
    ProposalManager::RestoreProposals();
    EventContinueOnDeath();
    if (isLevelProceed_) {  // the mini boss is dead; played again, the level would give his chest twice
        LevelManager::instance->SaveIncrementedLevel();
    } else {
        LevelManager::instance->LevelPackFlow().SaveData();
    }
    PlayerStatsHandler::ResetState();
    KeyValueStore::Shared().Flush();
    AfterTransition<&LevelEndFunctions::LoadContinuedLevel>();
}

void LevelEndFunctions::LoadContinuedLevel() {
    LevelManager::instance->LoadSavedData();
    LevelManager::instance->LoadLevel();
}

// --- in a live event

void LevelEndFunctions::ShowEventDeathScreen() {
    if (!UISystem::Has(typeid(UIEventDeathScreen))) return OnEventLevelLeft();
    UIEventDeathScreen::RetryClicked.AddOnce<&LevelEndFunctions::OnEventLevelRetried>(this);
    UIEventDeathScreen::ExitClicked.AddOnce<&LevelEndFunctions::OnEventLevelLeft>(this);
    UISystem::BuildAndShow<UIEventDeathScreen>();
}

void LevelEndFunctions::OnEventLevelRetried() { AfterTransition<&LevelEndFunctions::RetryEventLevel>(); }
void LevelEndFunctions::OnEventLevelLeft() { AfterTransition<&LevelEndFunctions::LeaveEventLevel>(); }
void LevelEndFunctions::RetryEventLevel() {
    LiveEvents::Get(LevelManagerState::GetCurrentEventType()).RetryLevel();
}
void LevelEndFunctions::LeaveEventLevel() {
    LiveEvents::Get(LevelManagerState::GetCurrentEventType()).LeaveLevel();
}

}  // namespace game
