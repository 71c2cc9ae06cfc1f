#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// A hero who leaps over doors must not be shut in behind them.
struct CheatPlayerJumpsUtility {
    static void Prepare();  // to be called in each level, before the other functions
    // Opens the doors nearby that the hero is behind, and removes one key for each.
    static void CheatDoorOpen(const SceneObject& hero);
    static void CheatBreakProps(const SceneObject& hero);  // breaks the glass around the hero
};

}  // namespace game
