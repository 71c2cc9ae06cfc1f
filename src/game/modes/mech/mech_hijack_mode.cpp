#include "game/modes/mech/mech_hijack_mode.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/hero_shelter.h"
#include "game/character/joystick.h"
#include "game/core/play/noise_silencer.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/health_bar.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/feel/gameplay_flow.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/intros/intros.h"
#include "game/level_shop/proposal_controller.h"
#include "game/modes/frozen/snow_storm.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_cage.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_damage.h"
#include "game/modes/mech/mech_enemies_controller.h"
#include "game/modes/mech/mech_hijack.h"
#include "game/modes/mech/mech_movement.h"
#include "game/modes/mech/mech_shooting.h"
#include "game/modes/mech/mech_steps.h"
#include "game/modes/mech/mech_target.h"
#include "game/modes/mech/mech_transition.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/ui/hud/goal_counter.h"

namespace game {
namespace {
constexpr float kShopCameraSpeed = 0.8f, kShopDistance = 1.5f;
constexpr float kPlayDistance = 1.5f, kPlayDistanceSpeed = 0.005f;
constexpr float kHealthAfterRevive = 0.5f;  // fraction of the mech's full health
}  // namespace

struct GameModeMechHijack::Shooting {
    Shooting(Character& player, Mech& mech, const MechHijackConfig& config, const MechShootingStart& start,
             CameraController2& camera)
        : movement(player.Object(), config, start, *camera.cameraObj),
          guns(player, mech, config, camera, start),
          target(MechTarget::AddTo(mech, config, start)),
          damage(mech, config, target),
          animations(mech, movement),
          steps(AudioManager::PlayAtTransform(AudioPlace::Mech_StepsLoop, mech.Object(), kZero, true)) {
        if (steps)
            mech.stepEvents->Step.Add(steps.Get(), [steps = steps](SceneObject&) { SoundStep(*steps); });
    }

    // Restarts the sound for each step, unless the emitter plays another sound by now.
    static void SoundStep(AudioEmitter& steps) {
        if (steps.IsPlaying() && steps.MyPlace() == AudioPlace::Mech_StepsLoop) steps.SetPlaying(true);
    }
    void MuteSteps(bool muted) {
        if (steps) steps->SetMuted(muted);
    }

    HeroShelter shelter;
    MechShootingMovement movement;
    MechShooting guns;
    MechTarget& target;
    MechDamageService damage;
    MechShootingAnimations animations;
    Ref<AudioEmitter> steps;
};

GameModeMechHijack::GameModeMechHijack(MechHijackConfig config)
    : GameModeWithElevatorsIntro(game::GameModeType::MechHijack), hijackConfig_(std::move(config)) {}
GameModeMechHijack::~GameModeMechHijack() = default;

// --- before play

void GameModeMechHijack::Init() {
    GameModeWithElevatorsIntro::Init();
    CountEnemies();
    FindPieces();
    if (GameplayFlow::instance) GameplayFlow::instance->IsComboAnnouncerEnabled = false;
    NoiseSilencer::silentKilling = true;
    ProposalController::Closed.Add<&GameModeMechHijack::OnProposalClosed>(this);
    intro->EventIntroEnd.Add<&GameModeMechHijack::OnIntroEnd>(this);
    EnemyCollection::instance->EventEnemyKill.Add<&GameModeMechHijack::ShowEnemiesLeft>(this);
    EventStartGameplay.Add<&GameModeMechHijack::ShowCounter>(this);
}

void GameModeMechHijack::FindPieces() {
    const World& world = World::Current();
    player_ = Character::instance;
    mech_ = world.FindFirst<Mech>();
    cage_ = world.FindFirst<MechCage>();
    shootingStart_ = world.FindFirst<MechShootingStart>();
    shootingFinish_ = world.FindFirst<MechShootingFinish>();
    snowStorm_ = world.FindFirst<IceBaseSnowStorm>();
    mech_->Init();
    cage_->Init(hijackConfig_.Radius);
    enemiesController_ = std::make_unique<MechEnemiesController>(
        *player_, *mech_->projectileImpactPrefab, hijackConfig_, *shootingStart_, *UnitsManager::instance);
    enemiesController_->Init();
}

void GameModeMechHijack::DeInit() {
    ProposalController::Closed.Remove<&GameModeMechHijack::OnProposalClosed>(this);
    EventStartGameplay.Remove<&GameModeMechHijack::ShowCounter>(this);
}

void GameModeMechHijack::StartIntro() {
    BringHeroIn();
    intro->Init(mech_->Object());
    intro->InitAndStart();
}

void GameModeMechHijack::OnStartLevel() {
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->HideProgressBar();
    if (!NeedToShowProposalScreen()) return OnProposalClosed();
    CameraController2::instance->SetOnProposal(kShopCameraSpeed, kShopDistance);
    ProposalController::ShowScreen();
}

void GameModeMechHijack::OnProposalClosed() {
    CameraController2::instance->StartGame();
    StartGameplay();
}

void GameModeMechHijack::StartGameplay() {
    EventStartGameplay();
    CameraController2::instance->ChangeCamDistance(kPlayDistance, kPlayDistanceSpeed);
    GameModeController::instance->StartRoutine(Run());
}

// --- play

Routine GameModeMechHijack::Run() {
    shootingStart_->SetStartPropBreakable(false);
    MechHijack hijack(*player_, *mech_, *cage_, hijackConfig_);
    co_await hijack.RunRoutine();
    // The player drags the mech, and needs no stick.
    if (Joystick::instance) Joystick::instance->Appear(false);
    MechShootingTransition transition(*player_, *mech_, hijackConfig_, *shootingStart_,
                                      *CameraController2::instance, snowStorm_.Get(), Counter());
    co_await transition.RunRoutine();
    co_await Shoot();
}

Routine GameModeMechHijack::Shoot() {
    Shooting shooting(*player_, *mech_, hijackConfig_, *shootingStart_, *CameraController2::instance);
    Collider& heroBody = *player_->GetComponent<Collider>();
    heroBody.SetEnabled(false);
    mech_->healthBar->Appear();
    while (true) {
        RunShooting(shooting);
        do {
            co_await NextTick();
            shooting.movement.Update(Time::Delta());
            shooting.guns.Update();
        } while (GetShootingState(shooting) == ShootingState::Running);
        StopShooting(shooting);
        if (GetShootingState(shooting) == ShootingState::PlayerFinished) {
            co_await Finish(shooting);
            break;
        }
        shooting.MuteSteps(true);
        co_await shooting.animations.DeathRoutine();
        co_await OfferRevive();
        if (IsPerformed(reviveResult_->Kind)) {
            co_await shooting.animations.ReviveRoutine();
            shooting.damage.Revive(kHealthAfterRevive);
            continue;
        }
        AudioManager::Stop(shooting.steps);
        co_await shooting.animations.ExplodeRoutine();
        EventFailLevel();
        break;
    }
    heroBody.SetEnabled(true);
}

void GameModeMechHijack::RunShooting(Shooting& shooting) {
    UnitsManager::instance->AddUnit(shooting.target);
    shooting.damage.Run();
    shooting.guns.Run();
    enemiesController_->Run();
    shooting.MuteSteps(false);
}

void GameModeMechHijack::StopShooting(Shooting& shooting) {
    UnitsManager::instance->RemoveUnit(shooting.target);
    shooting.guns.Stop();
    enemiesController_->Stop();
    shooting.damage.Stop();
}

// A mech that dies in the same moment as it crosses the finish line has won.
GameModeMechHijack::ShootingState GameModeMechHijack::GetShootingState(const Shooting& shooting) const {
    if (shootingFinish_->IsFinishPassed(player_->Object().Position())) return ShootingState::PlayerFinished;
    return shooting.damage.IsMechAlive() ? ShootingState::Running : ShootingState::PlayerDead;
}

Routine GameModeMechHijack::Finish(Shooting& shooting) {
    EventEndGameplay();
    MechShootingExit exit(*player_, hijackConfig_, *shootingFinish_);
    co_await exit.RunRoutine();
    AudioManager::Stop(shooting.steps);
    EventCompleteLevel();
}

Routine GameModeMechHijack::OfferRevive() {
    reviveResult_ = std::nullopt;
    ReviveController& revives = *ReviveController::instance;
    revives.ReviveFlowResultAcquired.Add<&GameModeMechHijack::OnReviveResult>(this);
    revives.InitiateReviveFlow(EventType::IceBase);
    co_await Until([this] { return reviveResult_.has_value(); });
    revives.ReviveFlowResultAcquired.Remove<&GameModeMechHijack::OnReviveResult>(this);
}

}  // namespace game
