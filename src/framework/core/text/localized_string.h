#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

namespace game {

// A text in the player's language: the message table's text for the key or, without one, the English default.
// It is looked up at every reading, so it always shows the language of now.
class LocalizedString {
public:
    LocalizedString() = default;
    LocalizedString(std::string key, std::string defaultValue)
        : key_(std::move(key)), defaultValue_(std::move(defaultValue)) {}

    const std::string& Key() const { return key_; }
    const std::string& DefaultValue() const { return defaultValue_; }
    std::string Value() const;
    operator std::string() const { return Value(); }

    // The text with {0}, {1} ... replaced. A placeholder without a value stays as it is written, so a
    // translation can never break a screen.
    std::string Format(std::initializer_list<std::string> values) const;

private:
    std::string key_;
    std::string defaultValue_;
};

}  // namespace game

template <>
struct std::hash<game::LocalizedString> {
    size_t operator()(const game::LocalizedString& text) const {
        return std::hash<std::string>()(text.Value());
    }
};
