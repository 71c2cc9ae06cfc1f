#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/core/play/enter_end_node.h"

namespace game {

// The exit of the level, as far as weapons and characters that follow the hero need it.
class LevelExit {
public:
    static inline InterfaceRef<LevelExit> current;

    static inline Event<> EventPlayerEnterStarted;  // the hero goes in, and his followers go after him

    // The unit walks in, and takes the next free place.
    virtual void TakeUnitInside(IEnterEndNode& unit, float speedUpK, float delay) = 0;
    virtual bool IsHelicopter() const { return false; }

protected:
    ~LevelExit() = default;
};

}  // namespace game
