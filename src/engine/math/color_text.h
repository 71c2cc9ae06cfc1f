#pragma once
#include <charconv>
#include <optional>
#include <string_view>

#include "engine/math/math.h"

namespace engine {

// A colour as texts and data files write it: "#4f86a8", or "#4f86a880" with its opacity.
inline std::optional<Color> ReadColor(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return text.size() == 7 ? Color::Hex(value) : Color::Hex(value >> 8, (value & 255) / 255.0f);
}

}  // namespace engine
