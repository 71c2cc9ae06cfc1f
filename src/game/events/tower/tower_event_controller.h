#pragma once
#include "game/events/framework/event_controllers.h"

namespace game {

// The cycle of the tower event.
class TeslaEventController final : public EventController {
public:
    static inline Ref<TeslaEventController> instance;
    static inline Event<> EventStopping;   // the event's running phase has just ended
    static inline Event<> EventResetting;  // a new cycle begins; the last one's progress is cleared next

    TeslaEventController() : EventController(EventType::Tesla) {}
    // Ends an event that an older version of the game began; the next refresh begins a new cycle.
    void DeleteEvent();

    void OnCreated() override;
    void OnEnabled() override { instance = this; }

private:
    void OnRefreshed(const EventTimersRefreshResult& result) override;
    void ResetEvent() override;
};

}  // namespace game
