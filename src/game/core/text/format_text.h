#pragma once
#include <span>
#include <string>
#include <string_view>

namespace game {

class LocalizedString;

// What can replace a placeholder in a text: a word, a number, or another text.
class TextValue {
public:
    TextValue(std::string text) : text_(std::move(text)) {}
    TextValue(std::string_view text) : text_(text) {}
    TextValue(const char* text) : text_(text) {}
    TextValue(int number) : text_(std::to_string(number)) {}
    TextValue(const LocalizedString& text);
    const std::string& Text() const { return text_; }

private:
    std::string text_;
};

// Puts the values in the places of {0}, {1} and so on. A placeholder without a value, or a broken one, stays
// as it is written: a bad translation never breaks a screen.
std::string FormatText(std::string_view format, std::span<const TextValue> values);

}  // namespace game
