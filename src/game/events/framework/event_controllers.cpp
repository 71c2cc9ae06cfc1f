#include "game/events/framework/event_controllers.h"

#include "game/base/game_speed.h"
#include "game/core/save/game_state_manager.h"
#include "game/events/framework/event_availability.h"
#include "game/events/framework/event_settings.h"

namespace game {

void EventController::OnStarted() {
    GameStateManager::EventStateReplaced.Add<&EventController::ResetTimers>(this);
}

void EventController::OnFrame() {
    // Waits while an advert pauses the game, so that the advert's reward comes before the event's end.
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
    if (result.IsEventIndexChanged) BeginAnew();
    OnRefreshed(result);
    LiveEvent::Get(eventType_).Refresh(result.IsEventRunning);
    EventRefreshed(eventType_);
}

void EventController::BeginAnew() {
    LiveEvent& event = LiveEvent::Get(eventType_);
    event.HandOver();
    ResetEvent();
    event.Reset();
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

std::vector<IEventController*> EventControllerHub::GetAll() {
    std::vector<IEventController*> controllers;
    for (const auto& event : LiveEvent::All()) controllers.push_back(&event->Controller());
    return controllers;
}

}  // namespace game
