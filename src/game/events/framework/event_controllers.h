#pragma once
#include "game/base/singletons.h"
#include "game/events/framework/event_timers.h"
#include "game/events/framework/live_event.h"

namespace game {

// The cycle of one live event, for everybody who shows it.
class IEventController {
public:
    virtual ~IEventController() = default;
    virtual LocalTimer* TryGetEventTimer() const = 0;     // null while it rests
    virtual LocalTimer* TryGetCooldownTimer() const = 0;  // null while it runs
    virtual LocalTimer* TryGetAnyRunningTimer() const = 0;
    virtual void SetTimerRemaining(std::chrono::milliseconds remaining) = 0;
    virtual void ApplyStartDateMinutesDelta(std::chrono::milliseconds delta) = 0;
    virtual bool IsInEvent() const = 0;  // also before a first Refresh
    virtual void Refresh() = 0;          // takes the cycle to where it should be by now
    virtual void OnLevelLoaded() = 0;
    virtual void ResetTimers() = 0;  // the saved state or the settings are new

    // The cycle was looked at. Countdowns from before are gone.
    static inline Event<EventType> EventRefreshed;
};

// Owns the cycle: refreshes it when a level has loaded and when a countdown ends, and does what follows from
// that. An event that the player has not reached stands still.
class EventController : public Component, public IEventController {
public:
    LocalTimer* TryGetEventTimer() const override { return timers_ ? timers_->TryGetEventTimer() : nullptr; }
    LocalTimer* TryGetCooldownTimer() const override {
        return timers_ ? timers_->TryGetCooldownTimer() : nullptr;
    }
    LocalTimer* TryGetAnyRunningTimer() const override {
        return timers_ ? timers_->TryGetAnyRunningTimer() : nullptr;
    }
    bool IsInEvent() const override;
    void SetTimerRemaining(std::chrono::milliseconds remaining) override;
    void ApplyStartDateMinutesDelta(std::chrono::milliseconds delta) override;
    void Refresh() override;
    void ResetTimers() override;
    void OnLevelLoaded() override { Refresh(); }

    void OnStarted() override;
    void OnFrame() override;

protected:
    explicit EventController(EventType eventType) : eventType_(eventType) {}
    // Makes them when they are first needed; null until the event's settings are there.
    EventTimers* Timers();
    virtual void OnRefreshed(const EventTimersRefreshResult& result) {}
    void BeginAnew();
    virtual void ResetEvent() = 0;  // for a new cycle

private:
    void OnPhaseOver() { isRefreshDue_ = true; }

    const EventType eventType_;
    std::unique_ptr<EventTimers> timers_;
    bool isRefreshDue_ = false;  // in the next frame: a countdown may end inside a refresh
};

struct EventControllerHub {
    static IEventController& Get(EventType eventType) { return LiveEvent::Get(eventType).Controller(); }
    static std::vector<IEventController*> GetAll();
};

}  // namespace game
