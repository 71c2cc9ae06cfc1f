#pragma once
#include <optional>
#include <string>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

class LocalTimer;

// What the rest of the game asks of a live event. While there is no such event, the default answers below
// hold.
class ILiveEvent {
public:
    using Seconds = int;

    virtual ~ILiveEvent() = default;
    virtual bool IsUnlocked() const { return false; }
    virtual int GetContractIndexToEnable() const { return -1; }       // -1: it does not open
    virtual std::optional<Seconds> TimeLeft() const { return {}; }    // while the event runs
    virtual LocalTimer* Countdown() const { return nullptr; }         // a timer that counts TimeLeft() down
    virtual std::optional<Seconds> TimeToNext() const { return {}; }  // until it opens again
    virtual std::string Name() const { return ""; }
    virtual void Open() {}  // opens its first screen over the main menu

    // --- after the hero died in a level of the event
    // Cards that the player has left to play levels; no value when the event has no cards.
    virtual std::optional<int> PlayCards() const { return {}; }
    virtual void RetryLevel() {}  // takes a card, if the event has cards
    virtual void LeaveLevel() {}
};

class LiveEvents {
public:
    static ILiveEvent& Get(EventType event) {
        static ILiveEvent none;
        return current ? current->Find(event) : none;
    }
    static inline InterfaceRef<LiveEvents> current;

    // Raised when the player leaves the tower event for another flow.
    static inline Event<> EventTowerExiting;

protected:
    virtual ILiveEvent& Find(EventType event) const = 0;
    LiveEvents() = default;
    virtual ~LiveEvents() = default;
};

}  // namespace game
