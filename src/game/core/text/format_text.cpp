#include "game/core/text/format_text.h"

#include <charconv>

#include "game/core/text/localized_string.h"

namespace game {

TextValue::TextValue(const LocalizedString& text) : text_(text.Value()) {}

std::string FormatText(std::string_view format, std::span<const TextValue> values) {
    std::string text;
    for (size_t open; (open = format.find('{')) != std::string_view::npos;) {
        text += format.substr(0, open);
        format.remove_prefix(open);
        size_t place = values.size();
        const auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), place);
        const size_t length = static_cast<size_t>(end - format.data()) + 1;
        if (error == std::errc() && place < values.size() && length <= format.size() && *end == '}') {
            text += values[place].Text();
            format.remove_prefix(length);
        } else {
            text += '{';
            format.remove_prefix(1);
        }
    }
    return text += format;
}

}  // namespace game
