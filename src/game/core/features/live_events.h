#pragma once
#include <optional>
#include <string>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

class LocalTimer;

// What the rest of the game asks of the live events. While there are none, these answers hold.
class LiveEvents {
public:
    using Seconds = int;

    virtual bool IsUnlocked(EventType) const { return false; }
    virtual int GetContractIndexToEnable(EventType) const { return -1; }       // -1: it does not open
    virtual std::optional<Seconds> TimeLeft(EventType) const { return {}; }    // while it runs
    virtual LocalTimer* Countdown(EventType) const { return nullptr; }         // the same, as it goes down
    virtual std::optional<Seconds> TimeToNext(EventType) const { return {}; }  // while it rests
    virtual std::string Name(EventType) const { return ""; }
    virtual void Open(EventType) {}  // its first screen

    // --- of a level in which the hero died
    virtual std::optional<int> PlayCards(EventType) const { return {}; }  // none: it is played without
    virtual void RetryLevel(EventType) {}                                 // takes a card, when there are some
    virtual void LeaveLevel(EventType) {}

    // The player leaves the tower event for the core loop.
    static inline Event<> EventTowerExiting;

    static LiveEvents& Get() {
        static LiveEvents none;
        return current ? *current : none;
    }
    static inline InterfaceRef<LiveEvents> current;

protected:
    LiveEvents() = default;
    virtual ~LiveEvents() = default;
};

}  // namespace game
