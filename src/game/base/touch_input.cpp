#include "game/base/touch_input.h"

#include <algorithm>

#include "game/base/log.h"

namespace game {

const std::vector<engine::Touch>& InputHelper::GetTouches() {
    if (DLog::currentLevel == DLog::Level::UltraVerbose) LogTouches();
    return engine::Input::Touches();
}

void InputHelper::LogTouches() {
    const auto taps =
        std::ranges::count(engine::Input::Touches(), engine::TouchPhase::Began, &engine::Touch::phase);
    if (taps > 0) DLog::Log(std::to_string(taps) + " taps detected");
}

}  // namespace game
