#pragma once
#include "engine/input/input.h"

namespace game {

class InputHelper {
public:
    // The fingers on the screen in the order in which they came; the mouse is one while its button is down.
    static const std::vector<engine::Touch>& GetTouches();
    static void LogTouches();  // how many came down in this tick, if any
};

}  // namespace game
