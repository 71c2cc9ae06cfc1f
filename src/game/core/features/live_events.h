#pragma once
#include <optional>
#include <string>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

class LocalTimer;

// What the rest of the game asks of a live event. While there is none, these answers hold.
class ILiveEvent {
public:
    using Seconds = int;

    virtual ~ILiveEvent() = default;
    virtual bool IsUnlocked() const { return false; }
    virtual int GetContractIndexToEnable() const { return -1; }       // -1: it does not open
    virtual std::optional<Seconds> TimeLeft() const { return {}; }    // while it runs
    virtual LocalTimer* Countdown() const { return nullptr; }         // the same, as it goes down
    virtual std::optional<Seconds> TimeToNext() const { return {}; }  // while it rests
    virtual std::string Name() const { return ""; }
    virtual void Open() {}  // its first screen, over the main menu

    // --- of a level in which the hero died
    virtual std::optional<int> PlayCards() const { return {}; }  // none: it is played without
    virtual void RetryLevel() {}                                 // takes a card, when there are some
    virtual void LeaveLevel() {}
};

class LiveEvents {
public:
    static ILiveEvent& Get(EventType event) {
        static ILiveEvent none;
        return current ? current->Find(event) : none;
    }
    static inline InterfaceRef<LiveEvents> current;

    // The player leaves the tower event for the core loop.
    static inline Event<> EventTowerExiting;

protected:
    virtual ILiveEvent& Find(EventType event) const = 0;
    LiveEvents() = default;
    virtual ~LiveEvents() = default;
};

}  // namespace game
