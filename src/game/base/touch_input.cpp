#include "game/base/touch_input.h"

#include <algorithm>

#include "game/base/log.h"

namespace game {

void InputHelper::LogTouches() {
    const auto taps = std::ranges::count(GetTouches(), engine::TouchPhase::Began, &engine::Touch::phase);
    if (taps > 0) DLog::Log(std::to_string(taps) + " taps detected");
}

}  // namespace game
