#include "game/events/framework/event_timers.h"

namespace game {
namespace {
using FloatMinutes = std::chrono::duration<double, std::ratio<60>>;
double Minutes(std::chrono::milliseconds span) { return FloatMinutes(span).count(); }
}  // namespace

EventTimersRefreshResult EventTimers::Refresh() {
    const bool wasRunning = state_.IsEventRunning();
    StopTimers();
    if (!IsOn()) {
        if (wasRunning) state_.SetIsEventRunning(false);
        return {.IsRefreshStoppedEvent = wasRunning};
    }
    const float run = EventDurationInMinutes(), cycle = run + EventCooldownInMinutes();
    const bool isNew = !LocalTimer::IsRunning(state_.TimerStartDateString(), cycle);
    if (isNew) {
        // However long the player was away, one cycle begins, and it begins now.
        state_.SetStartedEventCount(state_.StartedEventCount() + 1);
        state_.SetTimerStartDateString(LocalTimer::GetNowDateString());
        state_.SetIsStartOnboardingShown(false);
    }
    const std::string startDate = state_.TimerStartDateString();
    const bool running = isNew || LocalTimer::IsRunning(startDate, run);
    if (running) {
        BeginEvent(startDate);
    } else {
        EndEvent(startDate);
    }
    return {running, isNew, wasRunning && !running};
}

void EventTimers::BeginEvent(const std::string& startDate) {
    state_.SetIsEventRunning(true);
    state_.SetIsFinishOnboardingShown(false);
    state_.SetShouldShowFinishOnboarding(false);
    eventTimer_ = std::make_unique<LocalTimer>(startDate, EventDurationInMinutes());
    eventTimer_->Completed.Add<&EventTimers::OnEventTimerCompleted>(this);
    eventTimer_->Start();
}

void EventTimers::EndEvent(const std::string& startDate) {
    state_.SetIsEventRunning(false);
    if (!state_.IsFinishOnboardingShown()) state_.SetShouldShowFinishOnboarding(true);
    cooldownTimer_ =
        std::make_unique<LocalTimer>(startDate, EventDurationInMinutes() + EventCooldownInMinutes());
    cooldownTimer_->Completed.Add<&EventTimers::OnCooldownTimerCompleted>(this);
    cooldownTimer_->Start();
}

void EventTimers::StopTimers() {
    for (Timer* timer : {&eventTimer_, &cooldownTimer_}) {
        if (*timer) (*timer)->Stop();
        timer->reset();
    }
}

void EventTimers::OnEventTimerCompleted() { EventFinished(); }
void EventTimers::OnCooldownTimerCompleted() { CooldownFinished(); }

LocalTimer& EventTimers::GetEventTimer() const {
    if (!eventTimer_) throw Error("The event does not run");
    return *eventTimer_;
}
LocalTimer& EventTimers::GetAnyRunningTimer() const {
    if (LocalTimer* timer = TryGetAnyRunningTimer()) return *timer;
    throw Error("The event neither runs nor rests");
}

void EventTimers::SetTimersRemaining(std::chrono::milliseconds remaining) {
    const float run = EventDurationInMinutes(), cycle = run + EventCooldownInMinutes();
    for (const float phaseEnd : {run, cycle}) {
        if (!LocalTimer::IsRunning(state_.TimerStartDateString(), phaseEnd)) continue;
        return state_.SetTimerStartDateString(LocalTimer::GetNowDateString(Minutes(remaining) - phaseEnd));
    }
}

void EventTimers::ApplyStartDateDelta(std::chrono::milliseconds delta) {
    Moment start;
    if (LocalTimer::TryParseDateTimeString(state_.TimerStartDateString(), start))
        state_.SetTimerStartDateString(LocalTimer::FromDateTimeToString(start + delta));
}

void EventTimers::SetCooldown() {
    state_.SetTimerStartDateString(LocalTimer::GetNowDateString(-EventDurationInMinutes()));
}

}  // namespace game
