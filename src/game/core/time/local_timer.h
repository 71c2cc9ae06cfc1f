#pragma once
#include <string>

#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "engine/time/trusted_clock.h"
#include "game/base/game.h"

namespace game {

// Something that runs on wall-clock time and saves its own start, such as an offer.
class ILocalTimerModel {
public:
    virtual ~ILocalTimerModel() = default;
    virtual std::string GetStartDate() const = 0;
    virtual float GetDurationInMinutes() const = 0;
};

// A countdown on wall-clock time that goes on while the game is closed: its start is saved as a text, by its
// owner. While started it ticks once a real second, whatever happens to the screen that started it.
class LocalTimer : public Tracked {
public:
    // Month/day/year hour:minute:second, AM or PM, hours ahead of UTC: "03/15/2024 15:05:09 PM +00".
    static constexpr const char* TimeFormat = "MM/dd/yyyy HH:mm:ss tt zz";

    // Raises an error when the text is no date.
    LocalTimer(const std::string& startTime, double durationInMinutes);
    LocalTimer(Moment startTime, double durationInMinutes);
    LocalTimer(Moment startTime, std::chrono::milliseconds duration);
    explicit LocalTimer(const ILocalTimerModel& model);
    LocalTimer(const LocalTimer&) = delete;
    LocalTimer& operator=(const LocalTimer&) = delete;

    Event<> Started;
    Event<> Stopped;
    Event<> Completed;  // raised in Start(), too, when the time is over already
    Event<> Ticked;     // the values below are still those of the second before

    void Start();
    void Stop();

    // As of the last tick.
    double SecondsRemains() const { return secondsRemains_; }
    void SetSecondsRemains(double seconds) { secondsRemains_ = seconds; }
    double SecondsElapsed() const { return secondsElapsed_; }
    int Day() const;  // 1 in the first 24 hours

    Moment StartTime() const { return startTime_; }
    Moment EndTime() const { return startTime_ + Duration(); }
    std::chrono::milliseconds Duration() const;
    std::chrono::milliseconds RemainsTime() const { return EndTime() - TrustedClock::Now(); }
    std::string ToString() const;

    // Whether the duration has not yet passed since the date. False for a text that is no date.
    static bool IsRunning(const std::string& date, double durationInMinutes);
    static bool TryParseDateTimeString(const std::string& text, Moment& moment);
    // Always in UTC, since the text has no room for the half hours of some time zones.
    static std::string FromDateTimeToString(Moment moment);
    static std::string GetNowDateString(double shiftMinutes = 0);

private:
    static Routine Run(Ref<LocalTimer> timer, int start);
    void Update();

    Moment startTime_;
    double duration_;  // seconds
    double secondsElapsed_ = 0;
    double secondsRemains_;
    int starts_ = 0;  // counts stops too, so that the routine of an earlier start notices that it is over
};

}  // namespace game
