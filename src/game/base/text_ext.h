#pragma once
#include <string>
#include <string_view>

#include "game/base/game.h"

namespace game {

// Eight digits, red, green, blue and alpha: "FF7F00FF". For colours in rich text.
std::string ToHex(Color color);
std::string ByteToHexString(int byte);  // "0F"; only the low eight bits count

// Reads a whole text as a bool, int, float or std::string, whatever the system's language. When the text is
// no such value, the result is false, 0 or empty.
template <typename T>
bool TryConvert(std::string_view text, T& result);

}  // namespace game
