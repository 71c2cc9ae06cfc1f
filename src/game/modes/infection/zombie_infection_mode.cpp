#include "game/modes/infection/zombie_infection_mode.h"

#include "engine/physics/physics.h"
#include "engine/scene/world.h"
#include "engine/tweens/tween.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/joystick.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/music_player.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/wandering.h"
#include "game/enemies/modules/zombie_attack.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level/flow/start_shop.h"
#include "game/level/intros/intros.h"
#include "game/modes/infection/cure_on_character.h"
#include "game/modes/infection/cure_pickup.h"
#include "game/modes/infection/hostage_group.h"
#include "game/modes/infection/hostage_groups_controller.h"
#include "game/modes/infection/target_hostage_group.h"
#include "game/modes/opened_exit.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"
#include "game/widgets/warning_fx.h"

namespace game {
namespace {
constexpr float kZoomTime = 0.7f;   // seconds
constexpr float kStunTime = 2;      // seconds that zombies pushed away from a revived hero are stunned
constexpr float kLookRound = 0.5f;  // seconds between two counts of the zombies left

}  // namespace

GameModeZombieInfection::GameModeZombieInfection()
    : GameModeWithElevatorsIntro(game::GameModeType::ZombieInfection) {}
GameModeZombieInfection::~GameModeZombieInfection() = default;

// --- set-up

void GameModeZombieInfection::Init() {
    GameModeWithElevatorsIntro::Init();
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->SetNodeActive(false);
    LevelEndNode::instance->AddRestriction(*GameModeController::instance, LocalizedConstants::ZombieMessage);
    zombiesGroupSpawner.ResetGroupCounter();
    for (CurePickup* cure : Find<CurePickup>()) cures_.emplace_back(cure);
    SetUpHostages();
    CountPeople();
    SetUpZombies();
    cureOnCharacter_ = &Character::instance->Object().AddComponent<CureOnCharacter>();
    cureOnCharacter_->EventCureStateUpdated.Add<&GameModeZombieInfection::UpdateArrows>(this);
    intro_ =
        &World::Current().ActiveScene().Create("Infection intro").AddComponent<ZombieModeInfectionIntro>();
    if (AlertEnabler::instance) AlertEnabler::instance->SetAlertInfinite();

    HostageGroup::EventTimesUp.Add<&GameModeZombieInfection::OnTimesUp>(this);
    HostageGroup::EventPlayerIsNear.Add<&GameModeZombieInfection::OnPlayerIsNear>(this);
    CurePickup::EventCantPickupCure.Add<&GameModeZombieInfection::OnCantPickupCure>(this);
    PlayerStatsHandler::instance->EventDeath.Add<&GameModeZombieInfection::OnHeroDeath>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&GameModeZombieInfection::OnHeroRevive>(this);
}

void GameModeZombieInfection::SetUpHostages() {
    for (HostageAI* hostage : Find<HostageAI>()) {
        if (ElevatorStart::instance) hostage->SetupRunToStartElevator(ElevatorStart::instance->Object());
        hostage->DisableSelfFreeUp();
    }
    hostageGroupsController_ = std::make_unique<game::HostageGroupsController>(Find<HostageGroup>());
    hostageGroupsController_->EventHostageGroupsChanged.Add<&GameModeZombieInfection::CheckRestriction>(this);
}

void GameModeZombieInfection::CountPeople() {
    progressBar_ = makeProgressBar();
    progressBar_->Hide();
    for (HostageGroup* group : Find<HostageGroup>()) {
        const int count = static_cast<int>(group->Object().GetComponentsInChildren<HostageAI>().size());
        people_ += count;
        group->freeUpEvent.Add(this, [this, count] {
            saved_ += count;
            ShowScore(InfectionSide::Hostage);
        });
    }
}

void GameModeZombieInfection::ShowScore(InfectionSide side) {
    if (!progressBar_) return;
    progressBar_->UpdateVisual(turned_, people_ - turned_, saved_, side, InfectionSide::None);
    if (saved_ + turned_ < people_) return;
    const InfectionSide winner = saved_ > turned_ ? InfectionSide::Hostage : InfectionSide::Zombie;
    progressBar_->UpdateVisual(turned_, people_ - turned_, saved_, winner, winner);
}

void GameModeZombieInfection::SetUpZombies() {
    for (ZombieFSM* zombie : Find<ZombieFSM>()) {
        AddZombie(*zombie);
        if (ZombieAttackModFSM* attack = zombie->GetComponent<ZombieAttackModFSM>())
            attack->SetSpeed(enemySpeed);
        if (zombie->GetComponent<ZombieInfectionTargeting>())
            zombie->Object().AddComponent<TargetHostageGroup>().targetGroup =
                hostageGroupsController_->GetNearestGroup(zombie->Position());
        Instantiate(*zombieAuraFx, &zombie->Object());
    }
}

void GameModeZombieInfection::DeInit() {
    HostageGroup::EventTimesUp.Remove<&GameModeZombieInfection::OnTimesUp>(this);
    HostageGroup::EventPlayerIsNear.Remove<&GameModeZombieInfection::OnPlayerIsNear>(this);
    CurePickup::EventCantPickupCure.Remove<&GameModeZombieInfection::OnCantPickupCure>(this);
}

// --- the beginning

void GameModeZombieInfection::StartIntro() {
    BringHeroIn();
    const HostageGroup* shown = hostageGroupsController_->GetCameraTargetGroup();
    if (!shown) shown = hostageGroupsController_->GetNearestGroup(HeroPlace());
    if (!shown) return OnIntroEnd();
    intro_->SetTarget(shown->Position());
    intro_->SetText(LocalizedConstants::ZombieInfectionMessage);
    intro_->EventIntroEnd.AddOnce<&GameModeZombieInfection::OnIntroEnd>(this);
    intro_->InitAndStart();
}

void GameModeZombieInfection::OnIntroEnd() {
    intro_->EventIntroEnd.Remove<&GameModeZombieInfection::OnIntroEnd>(this);
    intro_->RemoveDelay();
    EventIntroEnded();
}

void GameModeZombieInfection::OnStartLevel() {
    CameraController2* camera = CameraController2::instance.Get();
    if (camera)
        tween::Value(camera, 1.0f, cameraDistanceMultiplier, kZoomTime,
                     [camera](float distance) { camera->DistanceMultiplier = distance; });
    if (!NeedToShowProposalScreen()) return StartFight();
    ShowStartShop(*this, [this] { StartFight(); });
}

void GameModeZombieInfection::StartFight() {
    if (CameraController2::instance) CameraController2::instance->StartGame();
    LevelFlowController::instance->controller.AllowMovement();
    // Shown before the player touches the screen, as the fight has begun.
    if (Joystick::instance) Joystick::instance->Appear(true);
    PlayerStatsHandler::instance->ShowHealthBar();
    progressBar_->Show();
    EventStartGameplay();
    UpdateArrows(false);
    // A zombie who changed sides raises no death event, so the zombies left are counted regularly.
    SingletonTimer::AddTimer<&GameModeZombieInfection::CheckRestriction>(kLookRound, this, true);
}

// --- cures

void GameModeZombieInfection::UpdateArrows(bool hasCure) {
    for (const Ref<CurePickup>& cure : cures_)
        if (cure) cure->SetArrow(!hasCure);
    hostageGroupsController_->SetArrows(hasCure);
}

void GameModeZombieInfection::ShowMessage(const std::string& message) {
    if (UIGameMenu* menu = UIConnector::GetGameMenu()) menu->SetFlyingMessage(kZero, message);
}

void GameModeZombieInfection::OnPlayerIsNear(HostageGroup& group) {
    if (cureOnCharacter_->HasCure() && !group.IsInfected())
        ShowMessage(LocalizedConstants::InfectionGroupNotInfected);
}

void GameModeZombieInfection::OnCantPickupCure() { ShowMessage(LocalizedConstants::InfectionInventoryFull); }

void GameModeZombieInfection::HideCures() {
    cureOnCharacter_->DropCure();
    for (const Ref<CurePickup>& cure : cures_)
        if (cure) cure->Hide();
}

// --- zombies

void GameModeZombieInfection::AddZombie(ZombieFSM& zombie) {
    zombies_.emplace_back(&zombie);
    zombie.EventDeath().Add<&GameModeZombieInfection::OnZombieDeath>(this);
}

void GameModeZombieInfection::OnTimesUp(const std::vector<Vec3>& positions,
                                        const std::vector<HostageAI::Sex>& sexes) {
    for (ZombieFSM* zombie : zombiesGroupSpawner.SpawnEnemiesGroup<ZombieFSM>(positions, sexes)) {
        if (WanderingModFSM* wandering = zombie->GetComponent<WanderingModFSM>())
            wandering->SetEnabled(false);
        AddZombie(*zombie);
    }
    turned_ += static_cast<int>(positions.size());
    ShowScore(InfectionSide::Zombie);
    if (UIWarningFX::instance) UIWarningFX::instance->PlayOnce();
    UpdateAlert();
}

void GameModeZombieInfection::OnZombieDeath(Component*, IHittable* zombie, float, Vec3) {
    std::erase(zombies_, dynamic_cast<ZombieFSM*>(zombie));
    CheckRestriction();
    UpdateAlert();
}

void GameModeZombieInfection::UpdateAlert() {
    if (!AlertEnabler::instance) return;
    if (zombies_.empty()) {
        AlertEnabler::instance->DisableAlert();
    } else {
        AlertEnabler::instance->Alert(HeroPlace());
    }
}

// --- the end

void GameModeZombieInfection::CheckRestriction() {
    if (hostageGroupsController_->HostageGroupsCount() > 0) return;
    HideCures();
    std::erase_if(zombies_, [](const Ref<ZombieFSM>& zombie) { return !zombie; });
    if (zombies_.empty() && !std::exchange(isOpen_, true)) OpenExit();
}

void GameModeZombieInfection::OpenExit() {
    LevelEndNode& exit = *LevelEndNode::instance;
    exit.RemoveRestriction(*GameModeController::instance);
    exit.EnableAttractionFx();
    exit.StartRoutine(AnnounceOpenedExit());
}

void GameModeZombieInfection::OnElevatorPlayerRiseEnded() {
    GameModeWithElevatorsIntro::OnElevatorPlayerRiseEnded();
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    EventCompleteLevel();
}

void GameModeZombieInfection::OnHeroDeath() { hostageGroupsController_->StopAndHideTimers(); }

// Called for every revival: by a perk, for gems, or for an advert.
void GameModeZombieInfection::OnHeroRevive() {
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(HeroPlace(), pushOutRadius, false, true))
        PushOut(*enemy);
    hostageGroupsController_->EnableAndShowTimers();
}

void GameModeZombieInfection::PushOut(EnemyFSM& enemy) const {
    constexpr float kBodyRadius = 0.4f;  // metres
    const Vec3 from = enemy.Position(), way = Normalized(SetY(from - HeroPlace(), 0));
    enemy.Stun(HitType::UnreflectableDirect, way);
    RayHit wall;
    const bool blocked = Physics::Current().Raycast(from + kUp * kBodyRadius, way, wall, pushOutDistance,
                                                    masks::kWallsAndGlass);
    const float distance = blocked ? std::max(wall.distance - kBodyRadius, 0.0f) : pushOutDistance;
    enemy.Object().SetPosition(from + way * distance);
    SingletonTimer::AddTimer(kStunTime, &enemy, [&enemy] { enemy.Unstun(); });
}

}  // namespace game
