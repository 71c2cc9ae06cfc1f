#pragma once
#include <memory>

#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

// What a live event builds around its cycle: screens, a hub, levels. The framework calls it when the player
// wants in or out and when the cycle goes on; an event that is not built yet does nothing.
//
//     EventPlace::Set(EventType::Tesla, std::make_unique<TowerPlace>());
class EventPlace {
public:
    virtual ~EventPlace() = default;

    virtual void Open() {}  // its first screen, over the main menu
    // From its hub to the core loop: the player wants out, or its time is over.
    virtual void Exit() {}
    // The same while no level is there to be left: only the saved state changes.
    virtual void ExitSaved() {}
    // The cycle was looked at: open screens are rebuilt, or close when the event no longer runs.
    virtual void Refresh(bool running) {}
    // What was won and waited to be shown is the player's now: there is no place left to show it in.
    virtual void HandOver() {}
    virtual void Reset() {}                        // a new cycle has begun, and the saved progress is empty
    virtual bool IsDone() const { return false; }  // nothing is left to be played in this cycle

    // --- after the hero died in one of its levels
    virtual void RetryLevel() {}
    virtual void LeaveLevel() {}

    static EventPlace& Get(EventType eventType);
    static void Set(EventType eventType, std::unique_ptr<EventPlace> place);
};

}  // namespace game
