#include "game/events/framework/event_controllers.h"

#include "game/base/game_speed.h"
#include "game/core/save/game_state_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/framework/event_availability.h"
#include "game/events/framework/event_place.h"
#include "game/events/framework/event_settings.h"

namespace game {

// --- what both events do

void EventController::OnStarted() {
    GameStateManager::EventStateReplaced.Add<&EventController::ResetTimers>(this);
}

void EventController::OnFrame() {
    // Whoever watches an advert over the end first gets what it brings.
    if (isRefreshDue_ && !GameSpeed::IsPaused()) {
        isRefreshDue_ = false;
        Refresh();
    }
}

EventTimers* EventController::Timers() {
    if (!timers_) ResetTimers();
    return timers_.get();
}

void EventController::ResetTimers() {
    timers_.reset();
    const auto config = GetEventConfig(eventType_);
    if (!config) return;
    timers_ = std::make_unique<EventTimers>(config->DurationInDays, config->CooldownInDays,
                                            GetEventState(eventType_));
    timers_->EventFinished.Add<&EventController::OnPhaseOver>(this);
    timers_->CooldownFinished.Add<&EventController::OnPhaseOver>(this);
}

void EventController::Refresh() {
    if (!Timers() || !EventAvailability::IsUnlocked(eventType_)) return;
    const EventTimersRefreshResult result = timers_->Refresh();
    if (result.IsEventIndexChanged) ResetEvent();
    OnRefreshed(result);
    EventPlace::Get(eventType_).Refresh(result.IsEventRunning);
    EventRefreshed(eventType_);
}

bool EventController::IsInEvent() const {
    const auto config = GetEventConfig(eventType_);
    return config &&
           EventTimers(config->DurationInDays, config->CooldownInDays, GetEventState(eventType_)).IsInEvent();
}
void EventController::SetTimerRemaining(std::chrono::milliseconds remaining) {
    if (Timers()) timers_->SetTimersRemaining(remaining);
    Refresh();
}
void EventController::ApplyStartDateMinutesDelta(std::chrono::milliseconds delta) {
    if (Timers()) timers_->ApplyStartDateDelta(delta);
    Refresh();
}

// --- the tower

void TeslaEventController::OnCreated() {
    GameStateManager::EventCalendarOutdated.Add<&TeslaEventController::DeleteEvent>(this);
}

void TeslaEventController::OnRefreshed(const EventTimersRefreshResult& result) {
    if (result.IsEventRunning) return;
    if (result.IsRefreshStoppedEvent) EventStopping();
    EventPlace& towers = EventPlace::Get(EventType::Tesla);
    // From a level he comes back to the hub first, and from there he is sent home.
    if (CurrentFlow() == LevelFlowType::EventTower) return towers.Exit();
    towers.HandOver();
}

void TeslaEventController::ResetEvent() {
    EventPlace::Get(EventType::Tesla).HandOver();
    EventResetting();
    TeslaEventState::instance->SetIsStartOnboardingShown(false);
    TeslaFlowState::instance->ResetState();
    BattlePassState::instance->ResetState();
    // Without a level there is no wallet yet that could hear of the pass.
    if (!CurrencyManager::instance)
        FindRecord<&CurrencyData::Type>(CurrencyState::instance->Currencies, RewardType::Tags)
            ->Count.SetValue(0);
    SpecialOfferState::instance->ResetState();
    PrefsWrapperBase::ResetEventValuesToDefault();
    EventPlace::Get(EventType::Tesla).Reset();
}

void TeslaEventController::DeleteEvent() {
    EventType current;
    if (LevelManagerState::TryGetCurrentEventType(current) && current == EventType::Tesla)
        EventPlace::Get(EventType::Tesla).ExitSaved();
    TeslaEventState::instance->SetTimerStartDateString("");
    ResetEvent();
}

// --- the ice base

void IceBaseEventController::OnLevelLoaded() {
    // Who has passed the whole chain need not wait for the end of the event.
    if (TryGetEventTimer() && EventPlace::Get(EventType::IceBase).IsDone()) Timers()->SetCooldown();
    Refresh();
}

void IceBaseEventController::ResetEvent() {
    EventPlace::Get(EventType::IceBase).HandOver();
    IceBaseEventState::instance->SetIsStartOnboardingShown(false);
    IceBaseFlowState::instance->ResetState();
    EventPlace::Get(EventType::IceBase).Reset();
}

// --- by event

IEventController& EventControllerHub::Get(EventType eventType) {
    switch (eventType) {
        case EventType::Tesla:
            return *TeslaEventController::instance;
        case EventType::IceBase:
            return *IceBaseEventController::instance;
        default:
            throw OutOfRangeError("eventType");
    }
}
std::array<IEventController*, 2> EventControllerHub::GetAll() {
    return {&Get(EventType::Tesla), &Get(EventType::IceBase)};
}

}  // namespace game
