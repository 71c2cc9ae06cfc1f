#include "game/base/text_ext.h"

#include <charconv>

#include "game/base/log.h"

namespace game {
namespace {
std::string_view Trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r\n");
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

bool Read(std::string_view text, std::string& result) {
    result = text;
    return true;
}

bool Read(std::string_view text, bool& result) {
    std::string lower(Trimmed(text));
    for (char& letter : lower) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    result = lower == "true";
    return result || lower == "false";
}

template <typename Number>
bool Read(std::string_view text, Number& result) {
    text = Trimmed(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), result);
    return error == std::errc() && end == text.data() + text.size();
}
}  // namespace

std::string ByteToHexString(int byte) {
    constexpr const char* kDigits = "0123456789ABCDEF";
    return {kDigits[byte >> 4 & 15], kDigits[byte & 15]};
}

std::string ToHex(Color color) {
    std::string hex;
    for (const float channel : {color.r, color.g, color.b, color.a})
        hex += ByteToHexString(static_cast<int>(channel * 255));
    return hex;
}

template <typename T>
bool TryConvert(std::string_view text, T& result) {
    if (Read(text, result)) return true;
    result = T();
    DLog::Error("'" + std::string(text) + "' cannot be read as a value");
    return false;
}
template bool TryConvert(std::string_view, bool&);
template bool TryConvert(std::string_view, int&);
template bool TryConvert(std::string_view, float&);
template bool TryConvert(std::string_view, std::string&);

}  // namespace game
