#pragma once
#include "engine/input/input.h"

namespace game {

class InputHelper {
public:
    // The fingers on the screen in the order in which they came; the mouse counts as a finger while its
    // button is down.
    static const std::vector<engine::Touch>& GetTouches();
    static void LogTouches();  // logs how many fingers came down in this tick, if any
};

}  // namespace game
