#pragma once

namespace game {

// When adverts between levels come. There are none yet.
struct ZubAdFunctions {
    static bool IsExitFromEvent() { return false; }  // the player has just left a live event
};

}  // namespace game
