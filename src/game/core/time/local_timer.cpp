#include "game/core/time/local_timer.h"

#include <cmath>
#include <cstdio>

#include "engine/core/error.h"
#include "game/base/routines.h"

namespace game {
namespace {
using std::chrono::duration_cast;
using std::chrono::milliseconds;
using FloatSeconds = std::chrono::duration<double>;

constexpr float kTickTimeInSeconds = 1;

Moment Parse(const std::string& text) {
    Moment moment;
    if (!LocalTimer::TryParseDateTimeString(text, moment)) throw Error("Wrong time data format!");
    return moment;
}
milliseconds Minutes(double minutes) { return duration_cast<milliseconds>(FloatSeconds(minutes * 60)); }

struct DateTime {
    int month, day, year, hour, minute, second;

    std::string ToString(int hoursAheadOfUtc) const {
        char text[64];
        std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d %s %+03d", month, day, year, hour,
                      minute, second, hour < 12 ? "AM" : "PM", hoursAheadOfUtc);
        return text;
    }
};
}  // namespace

LocalTimer::LocalTimer(const std::string& startTime, double durationInMinutes)
    : startTime_(Parse(startTime)), duration_(durationInMinutes * 60), secondsRemains_(duration_) {}
LocalTimer::LocalTimer(Moment startTime, double durationInMinutes)
    : LocalTimer(FromDateTimeToString(startTime), durationInMinutes) {}
LocalTimer::LocalTimer(Moment startTime, milliseconds duration)
    : LocalTimer(startTime, FloatSeconds(duration).count() / 60) {}
LocalTimer::LocalTimer(const ILocalTimerModel& model)
    : LocalTimer(model.GetStartDate(), model.GetDurationInMinutes()) {}

void LocalTimer::Start() {
    const int start = ++starts_;
    const Ref<LocalTimer> self = this;
    Started();
    if (!self || start != starts_) return;
    Update();
    CoroutineHost::instance->StartRoutine(Run(self, start));
}

void LocalTimer::Stop() {
    ++starts_;
    Stopped();
}

// Every event may stop, restart or destroy the timer; this run of it then ends.
Routine LocalTimer::Run(Ref<LocalTimer> timer, int start) {
    while (timer->secondsRemains_ > 0) {
        co_await RealSeconds(kTickTimeInSeconds);
        if (!timer || timer->starts_ != start) co_return;
        timer->Ticked();
        if (!timer || timer->starts_ != start) co_return;
        timer->Update();
    }
    timer->Completed();
}

void LocalTimer::Update() {
    secondsElapsed_ = FloatSeconds(TrustedClock::Now() - startTime_).count();
    secondsRemains_ = duration_ - secondsElapsed_;
}

int LocalTimer::Day() const { return static_cast<int>(std::ceil(secondsElapsed_ / (24 * 60 * 60))); }

milliseconds LocalTimer::Duration() const { return duration_cast<milliseconds>(FloatSeconds(duration_)); }

std::string LocalTimer::ToString() const {
    return "StartTime: " + FromDateTimeToString(startTime_) +
           ", EndTime: " + FromDateTimeToString(EndTime()) +
           ", RemainsTime: " + std::to_string(duration_cast<std::chrono::seconds>(RemainsTime()).count()) +
           " s";
}

bool LocalTimer::IsRunning(const std::string& date, double durationInMinutes) {
    Moment start;
    return TryParseDateTimeString(date, start) && TrustedClock::Now() - start <= Minutes(durationInMinutes);
}

bool LocalTimer::TryParseDateTimeString(const std::string& text, Moment& moment) {
    using namespace std::chrono;
    // The last result is cached, since code that waits for a date reads the same text in every tick.
    thread_local std::string lastText;
    thread_local Moment lastMoment;
    if (!text.empty() && text == lastText) {
        moment = lastMoment;
        return true;
    }
    DateTime time{};
    int zone = 0;
    if (std::sscanf(text.c_str(), "%2d/%2d/%4d %2d:%2d:%2d %*2[APM] %3d", &time.month, &time.day, &time.year,
                    &time.hour, &time.minute, &time.second, &zone) != 7)
        return false;
    const year_month_day date = year(time.year) / time.month / time.day;
    // What was read must be the whole text, to the letter.
    if (!date.ok() || time.hour > 23 || time.minute > 59 || time.second > 59 || time.ToString(zone) != text)
        return false;
    moment = sys_days(date) + hours(time.hour - zone) + minutes(time.minute) + seconds(time.second);
    lastText = text;
    lastMoment = moment;
    return true;
}

std::string LocalTimer::FromDateTimeToString(Moment moment) {
    using namespace std::chrono;
    const auto day = floor<days>(moment);
    const year_month_day date = day;
    const hh_mm_ss time(floor<seconds>(moment - day));
    return DateTime{static_cast<int>(static_cast<unsigned>(date.month())),
                    static_cast<int>(static_cast<unsigned>(date.day())),
                    static_cast<int>(date.year()),
                    static_cast<int>(time.hours().count()),
                    static_cast<int>(time.minutes().count()),
                    static_cast<int>(time.seconds().count())}
        .ToString(0);
}

std::string LocalTimer::GetNowDateString(double shiftMinutes) {
    return FromDateTimeToString(TrustedClock::Now() + Minutes(shiftMinutes));
}

}  // namespace game
