#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// A hero who leaps over doors must not be shut in behind them.
struct CheatPlayerJumpsUtility {
    static void Prepare();  // in each level, before the others
    // Opens the doors nearby that he is behind; their keys are of no more use.
    static void CheatDoorOpen(const SceneObject& hero);
    static void CheatBreakProps(const SceneObject& hero);  // the glass around him
};

}  // namespace game
