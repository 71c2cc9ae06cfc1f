#pragma once
#include <chrono>
#include <string>

namespace game {

enum class PairTimeFormatFlags {
    None = 0,
    AppendZeroSecondaryValue = 1,  // "3h 0m" instead of "3h"
    ExplicitPlusSign = 2           // before a span above zero
};
constexpr PairTimeFormatFlags operator|(PairTimeFormatFlags a, PairTimeFormatFlags b) {
    return static_cast<PairTimeFormatFlags>(static_cast<int>(a) | static_cast<int>(b));
}

// Writes a span of time as its largest unit and the next below it: "2d 5h", "3h", "45s".
class PairTimeFormatter {
public:
    using TimeSpan = std::chrono::milliseconds;

    static std::string Format(TimeSpan span, PairTimeFormatFlags flags = PairTimeFormatFlags::None);
    static bool IsFlagSet(PairTimeFormatFlags mask, PairTimeFormatFlags flag) {
        return (static_cast<int>(mask) & static_cast<int>(flag)) != 0;
    }

    // One part of a span: 0 the seconds, 1 the minutes, 2 the hours, 3 the whole days.
    static int GetTimeSpanDimensionValue(TimeSpan span, int dimension);
    static std::string FormatTimeDimensionValue(int value, int dimension);
    static std::string FormatTimeDimension(TimeSpan span, int dimension);
};

// The hours, minutes and seconds of a day that is running out: "07:05:09".
std::string ClockText(std::chrono::milliseconds left);

}  // namespace game
