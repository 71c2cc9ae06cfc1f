#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <utility>

namespace engine {
namespace detail {
// How the compiler writes the value: "Color::Red" for an enumerator, "(Color)7" for any other number.
template <auto Value>
constexpr std::string_view WrittenValue() {
    constexpr std::string_view function = __PRETTY_FUNCTION__;
    constexpr std::string_view start = "Value = ";
    const std::string_view written = function.substr(function.find(start) + start.size());
    return written.substr(0, written.rfind(']'));
}
template <auto Value>
constexpr std::string_view EnumeratorName() {
    constexpr std::string_view written = WrittenValue<Value>();
    return written.front() == '(' ? std::string_view() : written.substr(written.rfind(':') + 1);
}

inline constexpr int kLowestNamed = -1, kNamedValues = 256;
template <typename Enum>
inline constexpr auto kEnumNames = []<int... I>(std::integer_sequence<int, I...>) {
    return std::array{EnumeratorName<static_cast<Enum>(I + kLowestNamed)>()...};
}(std::make_integer_sequence<int, kNamedValues>());
}  // namespace detail

// The enumerator as it is written in the code, empty for a number that is none. For enumerations declared
// `enum class` whose values lie between -1 and 254.
template <typename Enum>
constexpr std::string_view NameOf(Enum value) {
    const int index = static_cast<int>(value) - detail::kLowestNamed;
    return index >= 0 && index < detail::kNamedValues ? detail::kEnumNames<Enum>[static_cast<size_t>(index)]
                                                      : std::string_view();
}

template <typename Enum>
constexpr std::optional<Enum> EnumByName(std::string_view name) {
    for (int i = 0; i < detail::kNamedValues; ++i)
        if (!name.empty() && detail::kEnumNames<Enum>[static_cast<size_t>(i)] == name)
            return static_cast<Enum>(i + detail::kLowestNamed);
    return std::nullopt;
}

}  // namespace engine
