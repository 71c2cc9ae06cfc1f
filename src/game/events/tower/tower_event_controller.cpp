#include "game/events/tower/tower_event_controller.h"

#include "game/core/save/game_state_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/tower/tower_flow.h"

namespace game {

void TeslaEventController::OnCreated() {
    GameStateManager::EventCalendarOutdated.Add<&TeslaEventController::DeleteEvent>(this);
}

void TeslaEventController::OnRefreshed(const EventTimersRefreshResult& result) {
    if (result.IsEventRunning) return;
    if (result.IsRefreshStoppedEvent) EventStopping();
    LiveEvent& towers = LiveEvent::Get(EventType::Tesla);
    // A player in the hub is sent to the core loop. One who is on a floor gets there when the floor is over.
    if (CurrentFlow() == LevelFlowType::EventTower) return towers.Exit();
    towers.HandOver();
}

void TeslaEventController::ResetEvent() {
    EventResetting();
    TeslaEventState::instance->SetIsStartOnboardingShown(false);
    TeslaFlowState::instance->ResetState();
    BattlePassState::instance->ResetState();
    // The wallet spends the tags when the pass is reset, but while no level is loaded there is no wallet.
    if (!CurrencyManager::instance)
        FindRecord<&CurrencyData::Type>(CurrencyState::instance->Currencies, RewardType::Tags)
            ->Count.SetValue(0);
    SpecialOfferState::instance->ResetState();
    PrefsWrapperBase::ResetEventValuesToDefault();
}

void TeslaEventController::DeleteEvent() {
    TeslaEventFlow::ExitFromTowerStatic();
    TeslaEventState::instance->SetTimerStartDateString("");
    BeginAnew();
}

}  // namespace game
