#pragma once
#include <array>
#include <string>

#include "game/core/text/format_text.h"

namespace game {

// A text in the player's language: the message table's text for the key or, without one, the English default.
// It is looked up each time it is read, so it is always in the current language.
class LocalizedString {
public:
    LocalizedString() = default;
    LocalizedString(std::string key, std::string defaultValue)
        : key_(std::move(key)), defaultValue_(std::move(defaultValue)) {}

    const std::string& Key() const { return key_; }
    const std::string& DefaultValue() const { return defaultValue_; }
    std::string Value() const;
    operator std::string() const { return Value(); }

    // The text with the values in the places of {0}, {1} and so on: `OpensIn.Format(time)`.
    template <typename... Values>
    std::string Format(const Values&... values) const {
        const std::array<TextValue, sizeof...(values)> list{TextValue(values)...};
        return FormatText(Value(), list);
    }

    // How data files write it: {"key": "loc_hp", "defaultValue": "HP"}.
    template <typename Visit>
    void Fields(Visit&& field) {
        field("key", key_);
        field("defaultValue", defaultValue_);
    }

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
