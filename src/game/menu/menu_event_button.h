#pragma once
#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"
#include "game/level/flow/main_menu_parameters.h"

namespace game {

// The main menu's button for a live event, as the menu knows it. UIEventButton implements it.
class MenuEventButton : public Component {
public:
    EventType eventType = EventType::None;

    virtual bool ShouldBeShown() const = 0;
    virtual void Build(const MainMenuParameters& parameters) = 0;
    // The button slides in if it is new to the player and the play button hasn't appeared yet.
    virtual void Show(bool playButtonShowStarted) = 0;
    // Whether the event is newly unlocked and the player has not been shown that yet.
    virtual bool MustUnlock() const = 0;
    virtual Routine UnlockAnimation() = 0;
};

// What stands at the top of the menu in the hub of the tower event.
class MenuEventHeader : public Component {
public:
    virtual void Build() = 0;
};

}  // namespace game
