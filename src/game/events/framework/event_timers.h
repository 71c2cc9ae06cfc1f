#pragma once
#include <memory>

#include "game/core/save/states_events.h"
#include "game/core/time/local_timer.h"

namespace game {

struct EventTimersRefreshResult {
    bool IsEventRunning = false;
    bool IsEventIndexChanged = false;    // a new cycle has begun
    bool IsRefreshStoppedEvent = false;  // the event ran until this refresh
};

// The cycle of a live event: it runs for some days, rests for some days, and begins anew, all counted from
// one saved date. Only Refresh takes it from one phase to the next; the countdowns say when that is due. When
// either phase lasts 0 days or less, there is no event.
class EventTimers : public Tracked {
public:
    EventTimers(float eventDurationInDays, float eventCooldownInDays, IEventState& state)
        : eventDurationInDays_(eventDurationInDays),
          eventCooldownInDays_(eventCooldownInDays),
          state_(state) {}
    ~EventTimers() override { StopTimers(); }

    // Raised when the countdown of a phase ends, perhaps inside Refresh, which listeners must not call.
    Event<> EventFinished, CooldownFinished;

    EventTimersRefreshResult Refresh();
    // Whether the event runs at this moment, whatever the last Refresh found.
    bool IsInEvent() const {
        return IsOn() && LocalTimer::IsRunning(state_.TimerStartDateString(), EventDurationInMinutes());
    }
    bool IsOn() const { return eventDurationInDays_ > 0 && eventCooldownInDays_ > 0; }

    // --- countdowns; null while there is none. They live until the next Refresh.
    LocalTimer* TryGetEventTimer() const { return eventTimer_.get(); }
    LocalTimer* TryGetCooldownTimer() const { return cooldownTimer_.get(); }
    LocalTimer* TryGetAnyRunningTimer() const {
        return eventTimer_ ? eventTimer_.get() : cooldownTimer_.get();
    }
    LocalTimer& GetEventTimer() const;  // these two raise an error without a countdown
    LocalTimer& GetAnyRunningTimer() const;

    // --- moving the cycle in time; it takes effect with the next Refresh
    void SetTimersRemaining(std::chrono::milliseconds remaining);  // of the current phase
    void ApplyStartDateDelta(std::chrono::milliseconds delta);
    void SetCooldown();  // to the start of the pause

private:
    using Timer = std::unique_ptr<LocalTimer>;

    float EventDurationInMinutes() const { return eventDurationInDays_ * 60 * 24; }
    float EventCooldownInMinutes() const { return eventCooldownInDays_ * 60 * 24; }
    void BeginEvent(const std::string& startDate);
    void EndEvent(const std::string& startDate);
    void StopTimers();
    void OnEventTimerCompleted();
    void OnCooldownTimerCompleted();

    float eventDurationInDays_, eventCooldownInDays_;
    IEventState& state_;
    Timer eventTimer_, cooldownTimer_;
};

}  // namespace game
