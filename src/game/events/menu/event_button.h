#pragma once
#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"
#include "game/level/modes/main_menu_parameters.h"

namespace game {

// The way from the main menu to a live event. No event runs yet, so no menu has one.
class UIEventButton : public Component {
public:
    EventType eventType = EventType::None;

    void Init(const MainMenuParameters& parameters) {}
    void Show(bool playButtonShowStarted) {}  // slides in, the first time
    Routine UnlockAnimation() { co_return; }
};

struct EventAvailability {
    static bool ShouldBeShown(EventType eventType) { return false; }
};

// What stands at the top of the menu in the hub of the tower event.
class UIEventHeader : public Component {
public:
    void Build() {}
};

}  // namespace game
