#include "game/widgets/time_format.h"

#include <cstdio>

#include "engine/core/error.h"
#include "game/core/text/localized_constants.h"

namespace game {
namespace {
constexpr int kSeconds = 0, kDays = 3;
constexpr int kSecondsIn[] = {1, 60, 3600, 86400};  // of each dimension

void Check(int dimension) {
    if (dimension < kSeconds || dimension > kDays) throw engine::OutOfRangeError("dimension");
}
}  // namespace

int PairTimeFormatter::GetTimeSpanDimensionValue(TimeSpan span, int dimension) {
    Check(dimension);
    const int64_t seconds = std::chrono::duration_cast<std::chrono::seconds>(span).count();
    const int64_t value = seconds / kSecondsIn[dimension];
    return static_cast<int>(dimension == kDays ? value
                                               : value % (kSecondsIn[dimension + 1] / kSecondsIn[dimension]));
}

std::string PairTimeFormatter::FormatTimeDimensionValue(int value, int dimension) {
    Check(dimension);
    const LocalizedString* units[] = {&LocalizedConstants::TimerSeconds, &LocalizedConstants::TimerMinutes,
                                      &LocalizedConstants::TimerHours, &LocalizedConstants::TimerDays};
    return std::to_string(value) + units[dimension]->Value();
}

std::string PairTimeFormatter::FormatTimeDimension(TimeSpan span, int dimension) {
    return FormatTimeDimensionValue(GetTimeSpanDimensionValue(span, dimension), dimension);
}

std::string PairTimeFormatter::Format(TimeSpan span, PairTimeFormatFlags flags) {
    int largest = kDays;
    while (largest > kSeconds && GetTimeSpanDimensionValue(span, largest) == 0) --largest;
    std::string text = FormatTimeDimension(span, largest);
    if (largest > kSeconds && (GetTimeSpanDimensionValue(span, largest - 1) != 0 ||
                               IsFlagSet(flags, PairTimeFormatFlags::AppendZeroSecondaryValue)))
        text += ' ' + FormatTimeDimension(span, largest - 1);
    const bool plus = IsFlagSet(flags, PairTimeFormatFlags::ExplicitPlusSign) && span > TimeSpan::zero();
    return (plus ? "+" : "") + text;
}

std::string ClockText(std::chrono::milliseconds left) {
    const std::chrono::hh_mm_ss time(std::max(floor<std::chrono::seconds>(left), std::chrono::seconds(0)));
    char clock[12];
    std::snprintf(clock, sizeof clock, "%02d:%02d:%02d", static_cast<int>(time.hours().count() % 24),
                  static_cast<int>(time.minutes().count()), static_cast<int>(time.seconds().count()));
    return clock;
}

}  // namespace game
