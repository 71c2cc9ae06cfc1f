#pragma once
#include "game/base/singletons.h"
#include "game/events/framework/event_timers.h"
#include "game/events/framework/live_event.h"

namespace game {

// The cycle of one live event, as the screens and buttons see it.
class IEventController {
public:
    virtual ~IEventController() = default;
    virtual LocalTimer* TryGetEventTimer() const = 0;     // null unless the event runs
    virtual LocalTimer* TryGetCooldownTimer() const = 0;  // null unless the event pauses
    virtual LocalTimer* TryGetAnyRunningTimer() const = 0;
    virtual void SetTimerRemaining(std::chrono::milliseconds remaining) = 0;
    virtual void ApplyStartDateMinutesDelta(std::chrono::milliseconds delta) = 0;
    virtual bool IsInEvent() const = 0;  // works before the first Refresh, too
    virtual void Refresh() = 0;          // brings the cycle to the phase that is due by now
    virtual void OnLevelLoaded() = 0;
    virtual void ResetTimers() = 0;  // call it after the saved state or the settings were replaced

    // Raised at the end of each Refresh of an unlocked event. Timers from before it no longer exist.
    static inline Event<EventType> EventRefreshed;
};

// Owns the cycle: refreshes it when a level has loaded and when a countdown ends, and does what follows from
// that. While the event is still locked for the player, its cycle doesn't begin.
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
    // Creates the timers at the first call; null until the event's configuration was delivered.
    EventTimers* Timers();
    virtual void OnRefreshed(const EventTimersRefreshResult& result) {}
    void BeginAnew();
    virtual void ResetEvent() = 0;  // clears the progress for a new cycle

private:
    void OnPhaseOver() { isRefreshDue_ = true; }

    const EventType eventType_;
    std::unique_ptr<EventTimers> timers_;
    // Refresh waits for the next frame, since a countdown may end inside a Refresh.
    bool isRefreshDue_ = false;
};

struct EventControllerHub {
    static IEventController& Get(EventType eventType) { return LiveEvent::Get(eventType).Controller(); }
    static std::vector<IEventController*> GetAll();
};

}  // namespace game
