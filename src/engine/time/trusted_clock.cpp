#include "engine/time/trusted_clock.h"

#include <cmath>
#include <ctime>
#include <optional>

#include "engine/core/time.h"

namespace engine {
namespace {
using std::chrono::milliseconds;

// Time since the machine started. Its sleep counts, so that the game's timers go on while a laptop is closed.
milliseconds SinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return milliseconds(time.tv_sec * 1000 + time.tv_nsec / 1'000'000);
}
Moment DeviceNow() { return std::chrono::time_point_cast<milliseconds>(std::chrono::system_clock::now()); }

const Moment kStartMoment = DeviceNow();
const milliseconds kStartSinceBoot = SinceBoot();

struct TickStart {
    Moment moment;
    double seconds;  // of unscaled game time
};
std::optional<TickStart> tickStart;
}  // namespace

Moment TrustedClock::Now() {
    if (!tickStart) return kStartMoment + (SinceBoot() - kStartSinceBoot);
    const double passed = Time::UnscaledNow() - tickStart->seconds;
    return tickStart->moment + milliseconds(std::llround(passed * 1000));
}

void TrustedClock::FollowTicks(Moment start) { tickStart = {start, Time::UnscaledNow()}; }
void TrustedClock::FollowRealTime() { tickStart.reset(); }

}  // namespace engine
