#pragma once
#include <string>

#include "engine/core/log.h"
#include "engine/math/math.h"

namespace engine {

// Whether all values are finite. A not-a-number must never reach Bullet, where it would spread from body to
// body.
template <typename... Values>
bool AreNumbers(const char* what, const Values&... values) {
    const auto isNumber = [](const auto& value) {
        if constexpr (std::is_floating_point_v<std::remove_cvref_t<decltype(value)>>)
            return std::isfinite(value);
        else
            return IsFinite(value);
    };
    if ((isNumber(values) && ...)) return true;
    Log::Error(std::string("physics was given ") + what + " that is not a number");
    return false;
}

}  // namespace engine
