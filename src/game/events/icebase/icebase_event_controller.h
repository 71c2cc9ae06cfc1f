#pragma once
#include "game/events/framework/event_controllers.h"

namespace game {

// The cycle of the ice-base event.
class IceBaseEventController final : public EventController {
public:
    static inline Ref<IceBaseEventController> instance;

    IceBaseEventController() : EventController(EventType::IceBase) {}
    void OnLevelLoaded() override;

    void OnEnabled() override { instance = this; }

private:
    void ResetEvent() override;
};

}  // namespace game
