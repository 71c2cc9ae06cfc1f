#include "game/events/tower/tower_place.h"

#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_events.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_windows.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

void TakeDeliveredTowers(const std::string& towers) { EventFlowPack::Shared().InitEventTowers(towers); }

bool StartInTower() {
    // It may have ended while the player was away, and then he begins at home.
    if (TeslaEventState::instance->IsEventRunning() &&
        EventControllerHub::Get(EventType::Tesla).IsInEvent()) {
        TeslaEventFlow::GameStart();
        return true;
    }
    return false;
}

}  // namespace

void OpenTowers() {
    TeslaEventFlow::SetPack(EventFlowPack::Shared());
    if (RemoteConfigInitter::TeslaEventConfig)
        TakeDeliveredTowers(RemoteConfigInitter::TeslaEventConfig->EventTowersData);
    RemoteConfigInitter::EventTowersDelivered.Remove<&TakeDeliveredTowers>();
    RemoteConfigInitter::EventTowersDelivered.Add<&TakeDeliveredTowers>();
    EventPlace::Set(EventType::Tesla, std::make_unique<TowerPlace>());
    const LevelManager::SideFlow towers{
        .find = []() -> ILevelPackFlow* { return TeslaEventFlow::instance.Get(); }, .start = &StartInTower};
    LevelManager::SetSideFlow(LevelFlowType::EventTower, towers);
    LevelManager::SetSideFlow(LevelFlowType::EventTesla, towers);
}

void TowerPlace::Open() { UISystem::BuildAndShow<UITeslaEventLaunchScreen>(); }

void TowerPlace::Exit() {
    if (!TeslaEventFlow::instance) return;
    UITransition* transition = UIConnector::GetTransition();
    if (!transition) return TeslaEventFlow::instance->ExitFromTower();
    transition->EventInEnd.AddOnce<&TeslaEventFlow::ExitFromTower>(TeslaEventFlow::instance.Get());
    transition->In();
}

void TowerPlace::ExitSaved() { TeslaEventFlow::ExitFromTowerStatic(); }

void TowerPlace::Refresh(bool running) {
    if (!UISystem::Has(typeid(UITeslaEventLaunchScreen)) || !UISystem::IsOpened<UITeslaEventLaunchScreen>())
        return;
    if (running) {
        UISystem::Build<UITeslaEventLaunchScreen>();
    } else {
        UISystem::HideWindowAndShowPreviousWindow<UITeslaEventLaunchScreen>();
    }
}

// The event ended while he played the floor, or before he came back to the hub.
void TowerPlace::HandOver() {
    TeslaFlowState& climb = *TeslaFlowState::instance;
    const int floor = climb.CurrentLevelIndex.Value() - 1;
    if (!TeslaEventFlow::instance || !climb.NeedGiveReward.Value() || floor < 0) return;
    climb.NeedGiveReward.SetValue(false);
    const GameModeType mode = TeslaEventFlow::instance->GetLevelGameMode(floor);
    RewardManager::ApplyReward(RewardGeneratorChooser::GenerateEventLevelCompleteReward(mode));
    RewardGeneratorChooser::GenerateEventChestReward(EventType::Tesla,
                                                     tower::UICellOverhead::GetChestIndex(mode));
    BattlePassController::instance->CollectAll();  // the floor's tags may have opened more of it
}

void TowerPlace::Reset() {
    if (TeslaEventFlow::instance) TeslaEventFlow::instance->Stop();
    // A hub that stands open shows the last cycle's tower.
    if (tower::TowerController::instance) TeslaEventFlow::GameStart();
}

void TowerPlace::RetryLevel() {
    // A floor is won with its mini boss. Who falls on the way out need not try again, and keeps his card.
    if (TeslaFlowState::instance->NeedGiveReward.Value()) return LeaveLevel();
    TeslaEventFlow::instance->EnterInLevel();
}
void TowerPlace::LeaveLevel() { TeslaEventFlow::instance->EnterInTower(); }

}  // namespace game
