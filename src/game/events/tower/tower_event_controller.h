#pragma once
#include "game/events/framework/event_controllers.h"

namespace game {

// The cycle of the tower event.
class TeslaEventController final : public EventController {
public:
    static inline Ref<TeslaEventController> instance;
    static inline Event<> EventStopping;   // its running period has just ended
    static inline Event<> EventResetting;  // a new cycle begins; the progress of the last one goes next

    TeslaEventController() : EventController(EventType::Tesla) {}
    void DeleteEvent();  // an older version of the game began it; the next refresh begins anew

    void OnCreated() override;
    void OnEnabled() override { instance = this; }

private:
    void OnRefreshed(const EventTimersRefreshResult& result) override;
    void ResetEvent() override;
};

}  // namespace game
