#include "game/events/tower/tower_flow.h"

#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/events/cards/card_controller.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/events/tower/tower_controller.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/level_manager.h"

namespace game {
namespace {

constexpr float kClearItemsDelay = 0.1f;  // seconds

TeslaFlowState& Saved() { return *TeslaFlowState::instance; }
bool IsInTower(LevelFlowType flow) {
    return flow == LevelFlowType::EventTower || flow == LevelFlowType::EventTesla;
}

}  // namespace

// --- in and out

void TeslaEventFlow::EnterInTower() {
    if (Saved().FirstLaunch.Value()) {
        firstEnterInEvent = true;
        Saved().FirstLaunch.SetValue(false);
        EventTowerEventStarted();
    }
    ChangeFlow(LevelFlowType::EventTower);
    LevelManager::instance->InitLoopManager();
    LevelManager::instance->LoadLevel();
}

void TeslaEventFlow::EnterInLevel() {
    CardControllerHub::OnLevelBegun(EventType::Tesla);
    ChangeFlow(LevelFlowType::EventTesla);
    LevelManager::instance->LoadLevel();
}

void TeslaEventFlow::ExitFromTower() {
    if (!IsInTower(CurrentFlow())) return;
    ExitFromTowerStatic();
    LevelManager::instance->InitLoopManager();
    LevelManager::instance->LoadLevel();
    firstEnterInEvent = false;
}

void TeslaEventFlow::ExitFromTowerStatic() {
    if (IsInTower(CurrentFlow())) ChangeFlow(LevelFlowType::Core);
}

void TeslaEventFlow::GameStart() {
    if (!TeslaEventState::instance->IsEventRunning()) return instance->ExitFromTower();
    if (CurrentFlow() == LevelFlowType::EventTower)
        return World::Current().LoadScene(eventFlowPack->GetTowerScene());
    if (CurrentFlow() != LevelFlowType::EventTesla) return;
    if (std::exchange(*firstEnterInEvent, false)) EventTowerOnboardingLevelStarted();
    EventTowerLevelStarted();
    World::Current().LoadScene(GetTowerPack().GetSceneReference(Saved().CurrentLevelIndex.Value()));
}

// --- the towers

TowerPack& TeslaEventFlow::GetTowerPack() {
    return eventFlowPack->GetTowerPack(Saved().CurrentPackIndex.Value());
}
TowerPack& TeslaEventFlow::GetNextTowerPack() {
    return eventFlowPack->GetTowerPack(Saved().CurrentPackIndex.Value() + 1);
}
int TeslaEventFlow::LevelCount() { return GetTowerPack().LevelCount(); }

std::string TeslaEventFlow::GetSceneName(int packIndex, int levelIndex) {
    const std::string path = eventFlowPack->GetTowerPack(packIndex).GetSceneReference(levelIndex);
    return path.substr(path.rfind('/') + 1);
}
GameModeType TeslaEventFlow::GetGameModeType(int packIndex, int levelIndex) {
    return eventFlowPack->GetTowerPack(packIndex).GetLevelGameMode(levelIndex);
}

int TeslaEventFlow::CalculateCurrentAccumulatedLevel() {
    int levels = Saved().CurrentLevelIndex.Value();
    for (int tower = 0; tower < Saved().CurrentPackIndex.Value(); ++tower)
        levels += eventFlowPack->GetTowerPack(tower).LevelCount();
    return levels;
}

void TeslaEventFlow::ResetTower() {
    levelIndex_ = 0;
    Saved().CurrentUnlockedLevelIndex.SetValue(0);
    Saved().TowerIntroShown.SetValue(false);
    Saved().CurrentRewardLevelIndex.SetValue(0);
    lastPackIndex_ = ++packIndex_;
}

void TeslaEventFlow::ResetFlowLevelAndPack() {
    ResetTower();
    SaveData();
}

void TeslaEventFlow::Stop() {
    LoadSavedData();
    isOfPastCycle_ = !tower::TowerController::instance;
}

void TeslaEventFlow::ResetProgress() {
    ChangeFlow(LevelFlowType::EventTower);
    EmptyHands();
}

// --- floor by floor

bool TeslaEventFlow::ComesFromShop() const {
    const bool isOpenAnew = !Saved().NeedGiveReward.Value() && IsShop(GetLevelGameMode(levelIndex_));
    return isOpenAnew || (levelIndex_ > 0 && IsShop(GetLevelGameMode(levelIndex_ - 1)));
}

void TeslaEventFlow::RestartContractOnDeath() {
    ResetProgress();
    GameStart();
}

void TeslaEventFlow::NextLevel() {
    if (CurrentFlow() == LevelFlowType::EventTesla) ChangeFlow(LevelFlowType::EventTower);
    if (isOfPastCycle_) return;
    ++levelIndex_;
    if (Saved().CurrentRewardLevelIndex.Value() < levelIndex_) {
        Saved().NeedGiveReward.SetValue(true);
        Saved().CurrentRewardLevelIndex.SetValue(levelIndex_);
    }
    // Keeps the hero's items while play goes on: a floor can be won when its mini boss falls, and on the way
    // out the hero may still need a second life.
    if (PlayerInventory* inventory = PlayerInventory::instance.Get(); inventory && !Gameplay::begun)
        SingletonTimer::AddTimer<&PlayerInventory::ClearItems>(kClearItemsDelay, inventory);
    // levelIndex_ is above the level count when the tower was replaced by a lower one.
    if (levelIndex_ > LevelCount() || packIndex_ < lastPackIndex_) ResetTower();
    SaveData();
}

LevelChain::SavedPlace TeslaEventFlow::Place() const {
    return {Saved().CurrentLevelIndex, &Saved().CurrentPackIndex};
}
void TeslaEventFlow::ResetSavedLevel() { ProposalManager::ClearProposals(); }

const LocationSettings* TeslaEventFlow::GetLocationSettings() const {
    return eventFlowPack->GetLocationSettings();
}
std::shared_ptr<Sprite> TeslaEventFlow::GetBossAvatar() const { return eventFlowPack->GetBossAvatar(); }
std::string TeslaEventFlow::GetBossName() const { return eventFlowPack->GetBossName(); }

GameModeType TeslaEventFlow::GetLevelGameMode() const {
    return CurrentFlow() == LevelFlowType::EventTower ? GameModeType::EventTower
                                                      : GetLevelGameMode(levelIndex_);
}
GameModeType TeslaEventFlow::GetLevelGameMode(int levelIndex) const {
    const TowerPack& tower = GetTowerPack();
    return tower.GetLevelGameMode(std::clamp(levelIndex, 0, tower.LevelCount() - 1));
}
float TeslaEventFlow::Harm() const {
    const TowerPack& tower = GetTowerPack();
    return levelIndex_ < tower.LevelCount() ? tower.GetHarm(levelIndex_) : 1;
}

int TeslaEventFlow::CurrentShopNumber() const {
    const TowerPack& tower = GetTowerPack();
    int shops = 0;
    for (int level = 0; level < tower.LevelCount(); ++level)
        shops += tower.GetLevelGameMode(level) == GameModeType::EventShop;
    return shops;
}

// --- for developers

void TeslaEventFlow::ShowAsReached() {
    Saved().CurrentRewardLevelIndex.SetValue(levelIndex_);
    Saved().CurrentUnlockedLevelIndex.SetValue(levelIndex_);
}

void TeslaEventFlow::DebugLastLevel() {
    if (levelIndex_ + 1 == LevelCount()) {
        levelIndex_ = GetNextTowerPack().LevelCount() - 1;
        ++packIndex_;
    } else {
        levelIndex_ = LevelCount() - 1;
    }
    ShowAsReached();
}

void TeslaEventFlow::DebugPreviousLevel() {
    if (--levelIndex_ < 0) {
        levelIndex_ = 0;
        if (packIndex_ > 0) levelIndex_ = eventFlowPack->GetTowerPack(--packIndex_).LevelCount() - 1;
    }
    lastPackIndex_ = packIndex_;
    ShowAsReached();
    SaveData();
}

void TeslaEventFlow::DebugNextPack() {
    ResetTower();
    Saved().TowerIntroShown.SetValue(true);
    SaveData();
}

void TeslaEventFlow::DebugPreviousPack() {
    ResetTower();
    lastPackIndex_ = packIndex_ = std::max(packIndex_ - 2, 0);
    Saved().TowerIntroShown.SetValue(true);
    SaveData();
}

}  // namespace game
