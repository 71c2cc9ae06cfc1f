#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/core/play/enter_end_node.h"

namespace game {

// The exit of the level, as weapons and those who follow the hero know it.
class LevelExit {
public:
    static inline InterfaceRef<LevelExit> current;

    static inline Event<> EventPlayerEnterStarted;  // the hero is in; whoever goes with him follows now

    // He walks in, behind those who came before him.
    virtual void TakeUnitInside(IEnterEndNode& unit, float speedUpK, float delay) = 0;
    virtual bool IsHelicopter() const { return false; }

protected:
    ~LevelExit() = default;
};

}  // namespace game
