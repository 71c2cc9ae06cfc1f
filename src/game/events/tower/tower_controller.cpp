#include "game/events/tower/tower_controller.h"

#include "engine/render/effects/particle_system.h"
#include "engine/store/key_value_store.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/save/states_events.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/audio_places.h"
#include "game/events/cards/add_card_popup.h"
#include "game/events/cards/card_controller.h"
#include "game/events/tower/event_header.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/hub_cabin.h"
#include "game/events/tower/hub_camera.h"
#include "game/events/tower/tower_floor.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_pack.h"
#include "game/level/layout/location_manager.h"
#include "game/level_shop/proposal_manager.h"
#include "game/menu/main_menu.h"
#include "game/player/inventory/player_inventory.h"
#include "game/screens/chests/chest_screen.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"

namespace game::tower {
namespace {

TeslaFlowState& Climb() { return *TeslaFlowState::instance; }
int CurrentLevel() { return TeslaEventFlow::instance->LevelIndex(); }
void ShowTowerNumber() {
    if (UIEventHeader::instance) UIEventHeader::instance->SetTowerNumber(Climb().CurrentPackIndex.Value());
}

}  // namespace

float TowerController::GetLevelHeight() {
    return instance->levelOffset->Position().y - instance->firstTowerTransform->Position().y;
}
float TowerController::TowerHeight() {
    return GetLevelHeight() * static_cast<float>(TeslaEventFlow::GetTowerPack().LevelCount());
}
Vec3 TowerController::FirstFloor() { return instance->firstTowerTransform->Position(); }

// --- the towers

std::vector<Vec3> TowerController::GetLevelPoints(const TowerPack& pack,
                                                  const SceneObject& levelsStartTransform) {
    std::vector<Vec3> points;
    for (int level = 0; level < pack.LevelCount(); ++level)
        points.push_back(levelsStartTransform.Position() +
                         kUp * (GetLevelHeight() * static_cast<float>(level)));
    return points;
}

std::unique_ptr<Builder> TowerController::BuildTower(const TowerPack& pack, SceneObject& towerTransform,
                                                     ElevatorController& cabin) {
    std::vector<Vec3> points = GetLevelPoints(pack, towerTransform);
    cabin.SetLevelPoints(points);
    auto builder = std::make_unique<Builder>(pack, prefabsData, towerTransform, std::move(points),
                                             *lockedLevelWidgetPrefab);
    builder->Build();
    return builder;
}

void TowerController::OnStarted() {
    const TowerPack& current = TeslaEventFlow::GetTowerPack();
    const bool isFinished = Climb().CurrentLevelIndex.Value() >= current.LevelCount();
    ShowTowerNumber();
    builderMain_ = BuildTower(isFinished ? TeslaEventFlow::GetNextTowerPack() : current, *firstTowerTransform,
                              *elevator);
    secondTower->SetActive(isFinished);
    if (isFinished) {
        builderOldTower_ = BuildTower(current, *secondTowerTransform, *secondElevator);
        secondElevator->SetParent(Character::instance->Object());
    }
    // First, since it asks whether the player comes from a shop. Once he has taken the floor's reward, the
    // answer may be wrong.
    StartRoutine(ResetRun());
    StartRoutine(InitAfterLevelManager());
    UISystem::AddShowingListener<&TowerController::OnChestScreenShow, UIChestScreen>(this);
    UISystem::AddHidingListener<&TowerController::OnChestScreenHide, UIChestScreen>(this);
}

// --- when the hub opens

Routine TowerController::InitAfterLevelManager() {
    co_await Until([] { return static_cast<bool>(LocationManager::instance); });
    const bool needGiveReward = Climb().NeedGiveReward.Value();
    int current = CurrentLevel();
    int unlocked = needGiveReward ? Climb().CurrentUnlockedLevelIndex.Value() : current;
    if (NeedSecondTower()) {
        InitTower(*builderOldTower_, *secondElevator, current, unlocked);
        current = unlocked = 0;
    }
    InitTower(*builderMain_, *elevator, current, unlocked);
    SetCameraStartPosition();

    if (UISystem::IsOpened<UIMainMenu>()) {
        OnShowMainMenu();
    } else {
        UISystem::AddShownListener<&TowerController::OnShowMainMenu, UIMainMenu>(this);
    }
    PlayerInventory::instance->ClearItems();
}

// The hero begins each floor with full health and no items, but keeps armour that he bought on the floor
// before.
Routine TowerController::ResetRun() {
    const bool hasBought = TeslaEventFlow::instance->ComesFromShop();
    co_await Until([] { return static_cast<bool>(PlayerStatsHandler::instance); });
    co_await NextTick();
    PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
    const float armor = hero.Armor();
    hero.ResetStateWithUpdate();
    hero.HideBarAndFeedbackOnLevel(false);
    PlayerInventory::ClearPrefs();
    if (hasBought) {
        hero.AddHealthArmor(0, armor);
        hero.SaveHealthArmor();
    }
    ProposalManager::ClearProposals();
}

void TowerController::InitTower(Builder& builder, ElevatorController& cabin, int currentLevel,
                                int unlockedLevel) {
    builder.InitFog(unlockedLevel + 1);
    builder.InitSilhouettes(unlockedLevel + 1);
    builder.InitCompleted(currentLevel);
    InitLockedLevel(builder, cabin, currentLevel, unlockedLevel);
}

void TowerController::InitLockedLevel(Builder& builder, ElevatorController& cabin, int currentLevel,
                                      int unlockedLevel) {
    if (unlockedLevel >= builder.LevelCount()) return;
    currentLevel = std::min(currentLevel, builder.LevelCount() - 1);
    if (unlockedLevel < currentLevel && Climb().NeedGiveReward.Value() && !NeedSecondTower()) {
        // The cabin stays at the won floor until the player has seen its reward.
        builder.SetUnlockedLevel(unlockedLevel);
        builder.SetCanvasEnabled(unlockedLevel, true);
        cabin.SetPosition(unlockedLevel);
        return;
    }
    Climb().CurrentUnlockedLevelIndex.SetValue(currentLevel);
    EnableFloor(builder, cabin, currentLevel);
}

void TowerController::EnableFloor(Builder& builder, ElevatorController& cabin, int level) {
    builder.SetWallChosen(level);
    cabin.SetPosition(level);
    OpenFloor(builder, level);
}

void TowerController::OpenFloor(Builder& builder, int level) {
    builder.SetUnlockedLevel(level);
    builder.AddButtonListeners(level, [this] { OnButtonClicked(); }, [this] { OnNoCardClicked(); });
    builder.SetCanvasEnabled(level, true);
}

void TowerController::SetCameraStartPosition() {
    const int won = Climb().NeedGiveReward.Value() ? 1 : 0;
    camera->SetupCamera(CurrentLevel() - won);
    const SceneObject& foot = NeedSecondTower() ? *secondTowerTransform : *firstTowerTransform;
    const int level = NeedSecondTower() ? builderOldTower_->LevelCount() - 1 : CurrentLevel() - won;
    camera->SetCameraPos(foot.Position() + cameraOffset +
                         kUp * (GetLevelHeight() * static_cast<float>(level)));
}

void TowerController::OnShowMainMenu() {
    UISystem::RemoveShownListener<&TowerController::OnShowMainMenu, UIMainMenu>(this);
    if (NeedSecondTower()) TeslaEventFlow::instance->ResetFlowLevelAndPack();
    if (Climb().NeedGiveReward.Value()) {
        ShowReward();
    } else if (NeedSecondTower()) {
        StartOutro();  // the player has had the reward already
    }
}

void TowerController::OnChestScreenShow() {
    if (NeedSecondTower()) {
        StopFireworks();
    } else {
        builderMain_->SetInteractable(CurrentLevel(), false);
    }
}

void TowerController::OnChestScreenHide() {
    builderMain_->SetInteractable(CurrentLevel(), true);
    if (NeedSecondTower() && !Climb().TowerIntroShown.Value()) ResumeFireworks();
}

// --- after a floor that was won; the main menu is open

void TowerController::ShowReward() {
    // From here on the reward counts as given, even if the game ends while it is shown.
    Climb().NeedGiveReward.SetValue(false);
    if (NeedSecondTower()) {
        PlayFireWorks(builderOldTower_->GetCell(builderOldTower_->LevelCount() - 1).Object().Position());
        builderOldTower_->AnimateReward(nullptr);
        UISystem::AddShownListener<&TowerController::OnMainMenuPreOutro, UIMainMenu>(this);
    } else {
        builderMain_->AnimateReward([this] { MoveToUnlockedLevel(); });
    }
    KeyValueStore::Shared().Flush();
}

void TowerController::MoveToUnlockedLevel() {
    const int level = CurrentLevel();
    Climb().CurrentUnlockedLevelIndex.SetValue(level);
    builderMain_->AnimateSilhouetteToDark(level - 1);
    builderMain_->AnimateWallsToDark(level - 1);
    elevator->Move(level, [this, level] {
        builderMain_->AnimateSilhouetteToWhite(level);
        builderMain_->AnimateWallToChosen(level);
        OpenFloor(*builderMain_, level);
    });
    camera->Move(level);
}

void TowerController::OnMainMenuPreOutro() {
    UISystem::RemoveShownListener<&TowerController::OnMainMenuPreOutro, UIMainMenu>(this);
    StartOutro();
}

void TowerController::PlayFireWorks(Vec3 targetPosition) {
    fireWorks->Object().SetPosition(targetPosition + fireworksShift);
    fireWorks->Play();
    AudioManager::PlayAtPosition(AudioPlace::Fireball_Shoot, fireWorks->Object().Position());
}
void TowerController::ResumeFireworks() { fireWorks->Play(); }
void TowerController::StopFireworks() { fireWorks->Stop(); }

// --- flights over a tower

// The menu opens during the flight and then unblocks taps, so they are blocked again here.
void TowerController::OnFrame() {
    if (isFlying_ && !UIBlocker::IsBlocking()) UIBlocker::Show();
}

void TowerController::StartIntro(std::function<void()> callback, float delay) {
    Builder& builder = NeedSecondTower() ? *builderOldTower_ : *builderMain_;
    builder.SetCanvasEnabled(0, false);
    isFlying_ = true;
    builder.DisableFogAll();
    builder.ShowAllCells();
    camera->StartIntro(
        builder.GetCell(builder.LevelCount() - 1).CameraBossPosition(), nullptr,
        [this, &builder, callback = std::move(callback)] {
            builder.EnableFogAll();
            builder.AnimateHidingAllCells();
            builder.AnimateSilhouetteToWhite(0);
            builder.SetUnlockedLevel(0);
            if (callback) callback();
            builder.EnableCanvasWithAnimation(0);
            isFlying_ = false;
            UIBlocker::Hide();
        },
        delay);
}

void TowerController::StartOutro() {
    isFlying_ = true;
    builderMain_->DisableFogAll();
    builderMain_->ShowAllCells();
    camera->StartOutro(
        [this] {
            StopFireworks();
            ShowTowerNumber();
            elevator->SetParent(Character::instance->Object());
            Climb().TowerIntroShown.SetValue(true);
        },
        nullptr,
        [this] {
            builderMain_->EnableFogAll();
            builderMain_->AnimateHidingAllCells();
            builderMain_->AnimateSilhouetteToWhite(0);
            builderMain_->SetUnlockedLevel(0);
            builderMain_->SetCanvasEnabled(0, true);
            camera->InitCameraAndScroll();
            isFlying_ = false;
            UIBlocker::Hide();
        },
        builderMain_->GetCell(builderMain_->LevelCount() - 1).CameraBossPosition());
}

// --- the way into a floor

void TowerController::OnButtonClicked() {
    CardController* cards =
        CardControllerHub::instance ? CardControllerHub::instance->TryGet(EventType) : nullptr;
    if (cards) {
        if (cards->CalculateCardAmount() < 1) return;
        cards->SpendCard();
    }
    UIBlocker::Show();
    EventEnteredLevel();
}

void TowerController::OnNoCardClicked() { AddCardPopupController::instance->Show(EventType); }

}  // namespace game::tower
