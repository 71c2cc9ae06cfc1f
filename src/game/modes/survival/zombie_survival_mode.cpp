#include "game/modes/survival/zombie_survival_mode.h"

#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/character_fx.h"
#include "game/character/joystick.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/music_player.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/harm/sliced_enemy.h"
#include "game/enemies/kinds/zombies.h"
#include "game/feel/gameplay_flow.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level/flow/start_shop.h"
#include "game/modes/survival/damage_throttler.h"
#include "game/modes/survival/experience_bar.h"
#include "game/modes/survival/experience_controller.h"
#include "game/modes/survival/perks_controller.h"
#include "game/modes/survival/survival_shop_controller.h"
#include "game/modes/survival/wave_widget.h"
#include "game/modes/survival/zombie_spawner.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/weapons/attack/attacker_module.h"

namespace game {
namespace {
// Factors on the camera's usual distance: the largest, and what each new zombie adds. The last is the
// fraction of the way there that the camera makes in each tick.
constexpr float kMostDistance = 1.35f, kDistancePerZombie = 0.01f, kDistanceSpeed = 0.03f;
constexpr float kBodyTime = 1.5f;     // seconds until a dead zombie's body disappears
constexpr float kBannerDelay = 0.5f;  // seconds

using PauseState = survival::PerkPauseState;
}  // namespace

int GameModeZombieSurvival::Level() const {
    return experienceController_ ? experienceController_->CurrentLevel() : 0;
}

// --- set-up

void GameModeZombieSurvival::Init() {
    GameModeWithElevatorsIntro::Init();
    config_ = &SurvivalConfigsCollection::GetCurrentSurvivalConfig();
    ZombieBaseFSM::standFirm.SetValue(true);
    MakePieces();
    ListenToTheLevel();
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(false);
    LevelEndNode& exit = *LevelEndNode::instance;
    exit.AddRestriction(*GameModeController::instance, LocalizedConstants::ZombieMessage);
    exit.holdsTongue = [waves = waveWidget_] { return waves && waves->Announces(); };
    Character::instance->Object().AddComponent<CharacterDamageThrottler>();
}

void GameModeZombieSurvival::MakePieces() {
    const Screens screens = makeScreens();
    experienceBar_ = screens.experienceBar;
    waveWidget_ = screens.waveWidget;
    experienceBar_->Hide();
    waveWidget_->Hide();

    SceneObject& waves = World::Current().ActiveScene().Create("Waves");
    zombieSpawner_ = &waves.AddComponent<ZombieSpawner>();
    zombieSpawner_->InitSpawnPoints();
    waves.AddComponent<SurvivalShopController>();
    experienceController_ = &waves.AddComponent<ExperienceController>([&](ExperienceController& experience) {
        experience.bar = experienceBar_;
        experience.config = config_;
    });
    experienceController_->Run();
}

void GameModeZombieSurvival::ListenToTheLevel() {
    EnemyCollection& enemies = *EnemyCollection::instance;
    enemies.EventEnemyKill.Add<&GameModeZombieSurvival::OnEnemyKill>(this);
    enemies.EventEnemyKillCleanup.Add<&GameModeZombieSurvival::OnEnemyKillCleanup>(this);
    SlicedEnemiesController::EventSlicedEnemy.Add<&GameModeZombieSurvival::OnEnemySliced>(this);
    zombieSpawner_->EventEnemyAdded.Add<&GameModeZombieSurvival::OnEnemyAdded>(this);
    zombieSpawner_->WaveCompleted.Add<&GameModeZombieSurvival::OnWaveCompleted>(this);
    zombieSpawner_->WavesEnded.Add<&GameModeZombieSurvival::OnWavesEnded>(this);
    experienceController_->LevelReached.Add<&GameModeZombieSurvival::OnLevelReached>(this);
    EventStartGameplay.Add<&GameModeZombieSurvival::StartFight>(this);
    PlayerStatsHandler::instance->EventDeath.Add<&GameModeZombieSurvival::OnHeroDeath>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&GameModeZombieSurvival::OnHeroRevive>(this);
    LevelFlowController::instance->EventLevelFailed.Add<&GameModeZombieSurvival::OnLevelFailed>(this);
}

void GameModeZombieSurvival::DeInit() {
    SlicedEnemiesController::EventSlicedEnemy.Remove<&GameModeZombieSurvival::OnEnemySliced>(this);
    EventStartGameplay.Remove<&GameModeZombieSurvival::StartFight>(this);
    SurvivalShopController::Closed.Remove<&GameModeZombieSurvival::EndLevelChange>(this);
    if (experienceController_) experienceController_->Stop();
    if (zombieSpawner_) zombieSpawner_->StopAllRoutines();
}

// --- the beginning

void GameModeZombieSurvival::OnStartLevel() {
    // With so many kills, slow motion would disturb. The camera still shakes.
    if (GameplayFlow::instance) GameplayFlow::instance->Object().SetActive(false);
    if (!NeedToShowProposalScreen()) return EventStartGameplay();
    ShowStartShop(*this, [] { EventStartGameplay(); });
}

void GameModeZombieSurvival::StartFight() {
    PlayerStatsHandler::instance->DisableAutoFade();
    SetControls(true);
    // Shown before the player touches the screen, as the fight has begun.
    if (Joystick::instance) Joystick::instance->Appear(true);
    perksController_ = &World::Current()
                            .ActiveScene()
                            .Create("SurvivalPerksController")
                            .AddComponent<SurvivalPerksController>();
    perksController_->CreatePerks();
    if (CameraController2::instance) CameraController2::instance->StartGame();
    experienceBar_->Show();
    waveWidget_->Show();
    zombieSpawner_->StartRoutine(StartWaves());
}

void GameModeZombieSurvival::SetControls(bool enabled) {
    ControlsController& controls = LevelFlowController::instance->controller;
    if (enabled) {
        controls.AllowMovement();
    } else {
        Character::instance->Stop();
        controls.StopControlsAndMovement();
    }
    PlayerStatsHandler::instance->HideBarAndFeedbackOnLevel(enabled);
    if (enabled) PlayerStatsHandler::instance->ShowHealthBar();
}

// --- waves

void GameModeZombieSurvival::UpdateWaveText() {
    waveWidget_->UpdateVisual(zombieSpawner_->WaveIndex, static_cast<int>(config_->Waves.size()));
}

Routine GameModeZombieSurvival::StartWaves() {
    UpdateWaveText();
    co_await WaveStartAnimation();
    zombieSpawner_->StartWaves(config_->Waves, config_->SpawnDelay);
}

Routine GameModeZombieSurvival::WaveStartAnimation() {
    co_await Until([this] { return !isChangingLevel_; });
    ++levelChangeBlockCount_;
    co_await Seconds(kBannerDelay);
    co_await waveWidget_->ShowWaveStartRoutine(zombieSpawner_->WaveIndex + 1);
    ReleaseLevelChange();
    co_await Until([this] { return !isChangingLevel_; });
}

void GameModeZombieSurvival::OnWaveCompleted() {
    perksController_->RetainPerksPause(PauseState::PausedBetweenWaves);
    UpdateWaveText();
    zombieSpawner_->StartRoutine(NextWave());
}

Routine GameModeZombieSurvival::NextWave() {
    ++levelChangeBlockCount_;
    co_await waveWidget_->ShowWaveCompleteRoutine();
    co_await Until([this] { return !isChangingLevel_; });
    ReleaseLevelChange();
    co_await WaveStartAnimation();
    zombieSpawner_->StartNextWave();
    perksController_->ReleasePerksPause(PauseState::PausedBetweenWaves);
}

void GameModeZombieSurvival::OnWavesEnded() {
    wavesEnded_ = true;
    isLevelChangePending_ = false;
    perksController_->DestroyPerks();
    experienceController_->LevelReached.Remove<&GameModeZombieSurvival::OnLevelReached>(this);
    waveWidget_->Hide();
    experienceBar_->Hide();
    zombieSpawner_->StartRoutine(zombieSpawner_->ShowOpenedLiftMessage());
    LevelEndNode::instance->RemoveRestriction(*GameModeController::instance);
    LevelEndNode::instance->EnableAttractionFx();
}

void GameModeZombieSurvival::OnEnemyAdded(ZombieFSM*) {
    cameraDistance_ = std::min(cameraDistance_ + kDistancePerZombie, kMostDistance);
    if (CameraController2::instance)
        CameraController2::instance->ChangeCamDistance(cameraDistance_, kDistanceSpeed);
}

void GameModeZombieSurvival::OnEnemyKill(EnemyFSM& enemy) {
    EnemyCollection::RetainEnemy(enemy);  // keeps the dead zombie's body for a while
    SingletonTimer::AddTimer(kBodyTime, &enemy, [&enemy] { EnemyCollection::ReleaseEnemy(enemy); });
    EnemyFSM* const fallen[] = {&enemy};
    EnemyCollection::RemoveEnemies(fallen);
    zombieSpawner_->OnEnemyDeath(enemy);
}

void GameModeZombieSurvival::OnEnemyKillCleanup(EnemyFSM& enemy) { EnemyCollection::ReleaseEnemy(enemy); }

void GameModeZombieSurvival::OnEnemySliced(EnemyFSM& enemy) {
    SlicedEnemy* pieces = SlicedEnemiesController::TryGetSlicedEnemy(enemy);
    if (!pieces) return;
    SlicedEnemiesController::StopSlicedEnemyTracking(enemy);
    SlicedEnemiesController::instance->StartRoutine([pieces = Ref(pieces)]() -> Routine {
        co_await pieces->DestroyAllPartsRoutine();
        if (pieces) Destroy(pieces->Object());
    });
}

// --- the hero grows

void GameModeZombieSurvival::OnLevelReached() {
    experienceController_->SetBarFillRefreshPaused(true);
    isLevelChangePending_ = true;
    ChangeLevelIfPossible();
}

void GameModeZombieSurvival::ReleaseLevelChange() {
    --levelChangeBlockCount_;
    ChangeLevelIfPossible();
}

void GameModeZombieSurvival::ChangeLevelIfPossible() {
    if (!isLevelChangePending_ || levelChangeBlockCount_ > 0 || isChangingLevel_) return;
    if (PlayerStatsHandler::instance->Dead()) return;
    isLevelChangePending_ = false;
    isChangingLevel_ = true;
    perksController_->RetainPerksPause(PauseState::PausedCompletely);
    Gameplay::Stop();
    if (AttackerModule::instance) AttackerModule::instance->StopAllAttacks();
    SetControls(false);
    zombieSpawner_->SetPaused(true);
    waveWidget_->Hide();
    PlayerStatsHandler::instance->EventPreDamage.Add<&GameModeZombieSurvival::CancelDamage>(this);
    ShowLevelUp();
}

void GameModeZombieSurvival::ShowLevelUp() {
    constexpr float kFreezeTime = 0.3f, kGrowTime = 0.6f;  // seconds
    constexpr float kGrowth = 1.25f;
    Character& hero = *Character::instance;
    SceneObject& body = hero.SkinHost().Skeleton().Object();
    const Vec3 size = body.LocalScale();
    hero.Animations().PlayLevelUp();
    Sequence show(this);
    show.Append(tween::Value(this, 1, 0, kFreezeTime,
                             [](float speed) { EnemyCollection::instance->SetEnemiesAnimatorSpeed(speed); }))
        .AppendCallback([] {
            EnemyCollection::instance->SetEnemiesAnimatorSpeed(1);
            EnemyCollection::instance->SetEnemiesAnimatorEnabled(false);
            Character::instance->Fx().PlayLevelUp();
            AudioManager::PlayAtPosition(AudioPlace::Level_Up, HeroPlace());
        })
        .Append(tween::Scale(body, size * kGrowth, kGrowTime).SetEase(Ease::OutQuad))
        .Append(tween::Scale(body, size, kGrowTime).SetEase(Ease::InQuad))
        .Insert(0, experienceBar_->PlayLevelUpTween())
        .AppendCallback([this] {
            experienceBar_->Hide();
            // The last zombie has died meanwhile, so a perk would be of no use.
            if (wavesEnded_) return EndLevelChange();
            SurvivalShopController::Closed.AddOnce<&GameModeZombieSurvival::EndLevelChange>(this);
            SurvivalShopController::instance->ShowScreen();
        });
}

void GameModeZombieSurvival::EndLevelChange() {
    SurvivalShopController::Closed.Remove<&GameModeZombieSurvival::EndLevelChange>(this);
    EnemyCollection::instance->SetEnemiesAnimatorEnabled(true);
    Gameplay::Resume();
    const float progress = experienceController_->CalculateCurrentLevelProgress();
    experienceBar_->ChangeFill(isLevelChangePending_ ? 1 : progress, false);
    experienceBar_->SetLevel(experienceController_->CurrentLevel());
    experienceController_->SetBarFillRefreshPaused(isLevelChangePending_);
    SetControls(true);
    zombieSpawner_->SetPaused(false);
    isChangingLevel_ = false;
    perksController_->ReleasePerksPause(PauseState::PausedCompletely);
    PlayerStatsHandler::instance->EventPreDamage.Remove<&GameModeZombieSurvival::CancelDamage>(this);
    if (wavesEnded_) return perksController_->DestroyPerks();
    experienceBar_->Show();
    waveWidget_->Show();
    ChangeLevelIfPossible();
}

// --- how it ends

void GameModeZombieSurvival::OnHeroDeath() {
    if (perksController_) perksController_->DestroyPerks();
}

void GameModeZombieSurvival::OnHeroRevive() {
    if (!perksController_ || wavesEnded_) return;
    perksController_->CreatePerks();
    ChangeLevelIfPossible();
}

void GameModeZombieSurvival::OnLevelFailed(bool) {
    waveWidget_->Hide();
    experienceBar_->Hide();
    OnHeroDeath();
}

void GameModeZombieSurvival::OnElevatorPlayerRiseEnded() {
    GameModeWithElevatorsIntro::OnElevatorPlayerRiseEnded();
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    EventCompleteLevel();
}

}  // namespace game
