#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/error.h"

// The enumerators of an enumeration as the code names them, for saved keys, data files and messages:
//
//     NameOf(GameModeType::Boss)           "Boss"
//     EnumFrom<GameModeType>("Boss")       GameModeType::Boss
//     for (auto& [mode, name] : EnumNames<GameModeType>()) ...
//
// Serves enumerations with a fixed underlying type and values from -1 to 254.
namespace engine {
namespace detail {
template <typename Enum, Enum... Values>
constexpr std::string_view EnumeratorList() {
    return __PRETTY_FUNCTION__;  // "... Values = <game::Mode::Boss, (game::Mode)7>]": unnamed values as casts
}

template <typename Enum>
std::vector<std::pair<Enum, std::string_view>> CollectEnumNames() {
    constexpr int kFirst = std::is_signed_v<std::underlying_type_t<Enum>> ? -1 : 0;
    constexpr std::string_view text = []<int... Index>(std::integer_sequence<int, Index...>) {
        return EnumeratorList<Enum, static_cast<Enum>(Index + kFirst)...>();
    }(std::make_integer_sequence<int, 256>());

    std::vector<std::pair<Enum, std::string_view>> names;
    size_t at = text.rfind('<') + 1;
    for (int value = kFirst; at < text.size(); ++value) {
        const size_t end = text.find_first_of(",>", at);
        const std::string_view one = text.substr(at, end - at);
        const char afterCast = one[one.rfind(')') + 1];
        const bool unnamed = afterCast == '-' || (afterCast >= '0' && afterCast <= '9');
        if (!unnamed) names.emplace_back(static_cast<Enum>(value), one.substr(one.rfind(':') + 1));
        at = text[end] == '>' ? text.size() : end + 2;
    }
    return names;
}
}  // namespace detail

// All enumerators with their names, in the order of their values.
template <typename Enum>
const std::vector<std::pair<Enum, std::string_view>>& EnumNames() {
    static const auto names = detail::CollectEnumNames<Enum>();
    return names;
}

template <typename Enum>
std::string NameOf(Enum value) {
    for (const auto& [known, name] : EnumNames<Enum>())
        if (known == value) return std::string(name);
    throw OutOfRangeError(std::to_string(static_cast<long long>(value)), "No such enumerator");
}

template <typename Enum>
std::optional<Enum> EnumFrom(std::string_view text) {
    for (const auto& [value, name] : EnumNames<Enum>())
        if (name == text) return value;
    return std::nullopt;
}

}  // namespace engine
