#include "game/modes/frozen/frozen_mode.h"

#include "engine/scene/world.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/character/camera_mover.h"
#include "game/character/character.h"
#include "game/character/joystick.h"
#include "game/character/player_controls.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/save/states_flow.h"
#include "game/core/sound/music_player.h"
#include "game/core/text/localized_constants.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/feel/gameplay_flow.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/intros/intros.h"
#include "game/level_shop/proposal_controller.h"
#include "game/modes/frozen/box_frozen.h"
#include "game/modes/frozen/frozen_door_controller.h"
#include "game/modes/frozen/frozen_perk.h"
#include "game/modes/frozen/robots_slots_data.h"
#include "game/modes/frozen/snow_storm.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/ui/hud/boss_fight_label.h"
#include "game/ui/hud/count_down.h"
#include "game/ui/hud/elevator_opened_announcer.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/temperature_bar.h"
#include "game/ui/hud/ui_connector.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/widgets/warning_fx.h"
#include "game/widgets/world/marker_factory.h"

namespace game {
namespace {
constexpr float kShopCameraSpeed = 0.8f, kShopDistance = 1.5f;
constexpr float kSnowySlowness = 0.8f;  // factor on the speed at which a hero who is used to the cold freezes
constexpr float kLeastAfterRevive = 0.5f, kMostAfterRevive = 1;  // temperatures; 1 is warm
constexpr float kExitDelay = 0.5f;                               // seconds after the last lock has opened

constexpr float kLookRound = 0.25f;  // seconds between two updates of marker and hint
constexpr float kNearDoor = 3.5f;    // metres to the locked door at which the player is told what opens it
constexpr float kTellsAgain = 5;     // seconds until the hint can be shown again
const LocalizedString kBeatRobots{"loc_beat_the_robots", "BEAT THE ROBOTS!"};
}  // namespace

GameModeFrozen::GameModeFrozen() : GameModeWithElevatorsIntro(game::GameModeType::Frozen) {}
GameModeFrozen::~GameModeFrozen() = default;

// --- before play

void GameModeFrozen::Init() {
    GameModeWithElevatorsIntro::Init();
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(false);
    EventStartGameplay.Add<&GameModeFrozen::OnStartGameplay>(this);
    LevelEndNode::instance->AddRestriction(*GameModeController::instance,
                                           LocalizedConstants::CompleteFrozenLevel);
    temperature_ = 1;
    const bool isSnowy = HeroManager::GetSelected() == HeroType::outfit_snowy;
    currentTemperatureStep_ = temperatureStep * (isSnowy ? kSnowySlowness : 1);
    cameraMover_ = std::make_unique<CameraMover>(*CameraController2::instance);

    FindPieces();
    frozenPerk_->Init(playerHitDamage);
    PlayerStatsHandler::instance->EventDeath.Add<&GameModeFrozen::StopFreezing>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&GameModeFrozen::OnHeroRevive>(this);
    frozenDoorController_->Completed.Add<&GameModeFrozen::OnAllLocksOpened>(this);
    frozenDoorController_->BossDied.Add<&GameModeFrozen::OnBossDied>(this);
    frozenDoorController_->InitDoor();
    PrepareBoxes();
    PrepareReels();
    uiTemperatureBar_->Object().SetActive(false);
}

void GameModeFrozen::FindPieces() {
    const World& world = World::Current();
    frozenDoorController_ = world.FindFirst<FrozenDoorController>(true);
    snowStorm_ = world.FindFirst<IceBaseSnowStorm>(true);
    uiRollingSlotsWindow_ = world.FindFirst<UIRollingSlotsWindow>(true);
    uiTemperatureBar_ = world.FindFirst<UITemperatureBar>(true);
    uiCountDown_ = world.FindFirst<UICountDown>(true);
    frozenPerk_ = Instantiate(*frozenPerkObj, &Character::instance->Object()).GetComponent<FrozenPerk>();
}

void GameModeFrozen::PrepareBoxes() {
    for (BoxFrozen* box : Find<BoxFrozen>()) {
        boxes_.emplace_back(box);
        box->SetActivationTime(activationTimeMultiplayer * static_cast<float>(bossActivationTime),
                               bossActivationDelay);
        box->BoxAppeared.Add<&GameModeFrozen::OnBoxAppeared>(this);
        box->CoffeePicked.Add<&GameModeFrozen::OnCoffeePicked>(this);
        box->RobotDied.Add<&GameModeFrozen::Heat>(this);
        box->BossAppeared.Add<&GameModeFrozen::OnBossAppeared>(this);
    }
    BoxArea::PlayerEntered.Add<&GameModeFrozen::OnStormEntered>(this);
    BoxArea::PlayerExited.Add<&GameModeFrozen::OnStormLeft>(this);
}

void GameModeFrozen::PrepareReels() {
    uiRollingSlotsWindow_->SlotSpinComplete.Add<&GameModeFrozen::OnSlotSpun>(this);
    uiRollingSlotsWindow_->AllSlotsSpinCompleted.Add<&GameModeFrozen::OnAllSlotsSpun>(this);
    uiRollingSlotsWindow_->Object().SetActive(false);
    UIRobotsRollingSlotsDataGenerator generator;
    generator.Init(robots->robotsSprites, *robots->uiRobotCard, frozenDoorController_->LockColorTypes(),
                   uiRollingSlotsWindow_->Object());
    uiRollingSlotsWindow_->SetSlotsData(generator.GetSlotsData());
}

void GameModeFrozen::DeInit() {
    ProposalController::Closed.Remove<&GameModeFrozen::CloseProposalScreen>(this);
    EventStartGameplay.Remove<&GameModeFrozen::OnStartGameplay>(this);
    BoxArea::PlayerEntered.Remove<&GameModeFrozen::OnStormEntered>(this);
    BoxArea::PlayerExited.Remove<&GameModeFrozen::OnStormLeft>(this);
}

// --- the intro: the reels stop on the robots to beat

void GameModeFrozen::StartIntro() {
    BringHeroIn();
    frozenLevelIntro->SetTarget(frozenDoorController_->CameraIntroPosition());
    frozenLevelIntro->EventIntroEnd.AddOnce<&GameModeFrozen::OnIntroEnd>(this);
    frozenLevelIntro->CameraOnPosition.AddOnce<&GameModeFrozen::ShowReels>(this);
    frozenLevelIntro->InitAndStart();
}

void GameModeFrozen::ShowReels() {
    frozenLevelIntro->CameraOnPosition.Remove<&GameModeFrozen::ShowReels>(this);
    uiRollingSlotsWindow_->Appear();
    uiRollingSlotsWindow_->Roll();
    if (UIBossFightLabel* title = UIConnector::GetBossFightLabel()) {
        title->Init(UIBossFightLabel::BossType::Ice, kBeatRobots);
        title->Appear();
    }
}

void GameModeFrozen::OnSlotSpun() { frozenDoorController_->ActivateNextLock(); }
void GameModeFrozen::OnAllSlotsSpun() { frozenDoorController_->StartRoutine(ReturnFromReels()); }

Routine GameModeFrozen::ReturnFromReels() {
    co_await Seconds(timeAfterRobotsRoll);
    uiRollingSlotsWindow_->Disappear();
    if (UIBossFightLabel* title = UIConnector::GetBossFightLabel()) title->Fade();
    co_await Seconds(timeFadeRoll);
    frozenLevelIntro->ReturnToPlayer();
}

void GameModeFrozen::OnIntroEnd() {
    frozenLevelIntro->EventIntroEnd.Remove<&GameModeFrozen::OnIntroEnd>(this);
    EventIntroEnded();
}

void GameModeFrozen::OnStartLevel() {
    // This mode interrupts play so often that slow motion would only disturb.
    if (GameplayFlow::instance) GameplayFlow::instance->Object().SetActive(false);
    if (NeedToShowProposalScreen()) {
        CameraController2::instance->SetOnProposal(kShopCameraSpeed, kShopDistance);
        ProposalController::Closed.AddOnce<&GameModeFrozen::CloseProposalScreen>(this);
        ProposalController::ShowScreen();
    } else {
        EventStartGameplay();
    }
}

void GameModeFrozen::CloseProposalScreen() {
    ProposalController::Closed.Remove<&GameModeFrozen::CloseProposalScreen>(this);
    PlayerStatsHandler::instance->SaveHealthArmor();
    TutorialState::instance->OnboardingShop.SetValue(false);
    EventStartGameplay();
}

void GameModeFrozen::OnStartGameplay() {
    SetControls(true);
    CameraController2::instance->StartGame();
    CameraController2::instance->ChangeCamDistance(cameraOffset, cameraSpeed);
    uiTemperatureBar_->Object().SetActive(true);
    StartFreezing();
    frozenDoorController_->StartRoutine(ShowTheWay());
}

// --- the cold

void GameModeFrozen::StartFreezing() {
    uiTemperatureBar_->Appear();
    frozenPerk_->StartRoutine(Freeze());
}

Routine GameModeFrozen::Freeze() {
    while (true) {
        temperature_ = Clamp01(temperature_ - currentTemperatureStep_);
        ShowTemperature();
        co_await Seconds(temperatureUpdateDelaySec);
        if (temperature_ <= 0) {
            frozenPerk_->HitPlayer();
            if (UIWarningFX::instance) UIWarningFX::instance->Play();
        } else if (UIWarningFX::instance) {
            UIWarningFX::instance->Stop();
        }
    }
}

void GameModeFrozen::ShowTemperature() {
    uiTemperatureBar_->UpdateBar(temperature_);
    frozenPerk_->SetTemperature(temperature_);
}

void GameModeFrozen::Heat() {
    temperature_ = Clamp01(temperature_ + addHeat);
    PlayerStatsHandler::instance->ShowHealthBar();
    ShowTemperature();
}

void GameModeFrozen::OnCoffeePicked() {
    PlayerStatsHandler::instance->AddHealthArmor(addHealth, 0);
    Heat();
}

void GameModeFrozen::StopFreezing() {
    frozenPerk_->StopAllRoutines();
    uiTemperatureBar_->Disappear();
    if (UIWarningFX::instance) UIWarningFX::instance->Stop();
}

void GameModeFrozen::OnHeroRevive() {
    temperature_ = temperature_ < kLeastAfterRevive ? kLeastAfterRevive : kMostAfterRevive;
    StartFreezing();
    if (!cameraMover_->IsMoving()) SetControls(true);  // the hero may have died while the controls were off
}

// --- the camera shows what the hero has done

void GameModeFrozen::SetControls(bool enabled) {
    Character& hero = *Character::instance;
    if (!enabled) {
        hero.Stop();
        if (AttackerModule::instance) AttackerModule::instance->StopAllAttacks();
    }
    if (PlayerControls2::instance) PlayerControls2::instance->SetEnabled(enabled);
    PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    stats.HideBarAndFeedbackOnLevel(enabled);
    if (enabled) {
        stats.DisableAutoFade();
        stats.ShowHealthBar();
    }
    if (Joystick::instance) Joystick::instance->Appear(enabled);
    hero.SetEnabled(enabled);
}

void GameModeFrozen::PausePlay() {
    shelter_.emplace();  // shots of a dead robot may still be flying at the hero
    Gameplay::Stop();
    SetControls(false);
}

// The hero may have died just as the camera left him; then the controls stay off.
void GameModeFrozen::GoOn() {
    shelter_.reset();
    if (!Gameplay::begun) return;
    Gameplay::Resume();
    if (!PlayerStatsHandler::instance->Dead()) SetControls(true);
}

void GameModeFrozen::OnBoxAppeared(BoxFrozen& box) {
    if (cameraMover_->IsMoving() || !Gameplay::begun) return;
    PausePlay();
    cameraMover_->MoveCameraToPositionStayAndBack(
        0, SetY(box.Object().Position(), 0), timeMoveToBox, [] {}, timeStayOnBox, timeReturnToPlayer,
        [this] { GoOn(); });
}

void GameModeFrozen::OnBossAppeared(RobotBossFsm& robot) {
    if (!robot.Died()) uiCountDown_->StartCountdown(bossActivationTime, activationTimeMultiplayer);
}

void GameModeFrozen::OnBossDied(Vec3 place, LockColorType lockColor) {
    if (GameplayFlow::instance) GameplayFlow::instance->ShakeCamera(CameraShakeParamsSO::Type::MechShooting);
    // While the camera shows something else, the lock opens without being shown.
    if (cameraMover_->IsMoving()) return frozenDoorController_->RemoveLock(lockColor);
    PausePlay();
    cameraMover_->SaveCameraTarget();
    cameraMover_->MoveCameraToPosition(place, 0, timeMoveToBoss, [=, this] {
        cameraMover_->MoveCameraToPosition(frozenDoorController_->Object().Position(), timeStayOnBoss,
                                           timeMoveToGate, [=, this] { ShowLockGo(lockColor); });
    });
}

void GameModeFrozen::ShowLockGo(LockColorType lockColor) {
    frozenDoorController_->RemoveLock(lockColor);
    cameraMover_->MoveCameraToPosition(HeroPlace(), timeUnlockAnimation, timeMoveToPlayer, [this] {
        cameraMover_->RestoreCameraTarget();
        GoOn();
    });
}

// --- what to do next

// Until the door is open, a marker leads to the nearest unbroken box, and a hero who stands before the door
// is told what opens it. The ordinary exit can't tell him, as it lies behind the door.
Routine GameModeFrozen::ShowTheWay() {
    float untilHint = 0;  // seconds
    while (!isOpen_) {
        MarkNextBox();
        untilHint -= kLookRound;
        const float way = glm::distance(HeroPlace(), frozenDoorController_->Object().Position());
        UIGameMenu* menu = UIConnector::GetGameMenu();
        if (way < kNearDoor && untilHint <= 0 && Gameplay::going && menu) {
            untilHint = kTellsAgain;
            menu->SetFlyingMessage(kZero, kBeatRobots);
        }
        co_await Seconds(kLookRound);
    }
    if (marker_) marker_->HideAndDestroy();
}

void GameModeFrozen::MarkNextBox() {
    BoxFrozen* next = nullptr;
    for (const Ref<BoxFrozen>& box : boxes_)
        if (!box->IsBroken() && (!next || box->DistanceToPlayer() < next->DistanceToPlayer()))
            next = box.Get();
    if (next == markedBox_.Get() || !UIMarkerFactory::instance) return;
    if (marker_) marker_->HideAndDestroy();
    marker_ = nullptr;
    markedBox_ = next;
    if (next) marker_ = &UIMarkerFactory::Create<UIMarker>(next->Object(), UIMarkerIcon::IceBox);
}

// --- the way out

void GameModeFrozen::OnAllLocksOpened() {
    isOpen_ = true;
    SingletonTimer::AddTimer(kExitDelay, this, [] {
        LevelEndNode& exit = *LevelEndNode::instance;
        exit.EnableAttractionFx();
        exit.RemoveRestriction(*GameModeController::instance);
        if (UIElevatorOpenedAnnouncer* banner = UIConnector::GetElevatorOpenedAnnouncer())
            exit.StartRoutine(banner->ShowRoutine());
    });
}

void GameModeFrozen::OnStormEntered() { snowStorm_->Play(); }
void GameModeFrozen::OnStormLeft() { snowStorm_->Stop(); }

void GameModeFrozen::OnElevatorPlayerRiseEnded() {
    GameModeWithElevatorsIntro::OnElevatorPlayerRiseEnded();
    EventEndGameplay();
    WinLevel();
}

void GameModeFrozen::WinLevel() {
    StopFreezing();
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    EventCompleteLevel();
}

}  // namespace game
