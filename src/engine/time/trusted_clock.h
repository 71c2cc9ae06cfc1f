#pragma once
#include <chrono>

namespace engine {

// A point in wall-clock time, the same everywhere on earth.
using Moment = std::chrono::sys_time<std::chrono::milliseconds>;

// The wall clock as it stood when the program started, and the time that has passed since: setting the
// device's clock while the game runs changes nothing.
class TrustedClock {
public:
    static Moment Now();

    // From now on the clock reads `start` and advances with the game's ticks, as Time::UnscaledNow does. For
    // tests and for runs that are faster than real time.
    static void FollowTicks(Moment start);
    static void FollowRealTime();
};

}  // namespace engine
