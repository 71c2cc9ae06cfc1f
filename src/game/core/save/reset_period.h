#pragma once
#include <algorithm>

#include "game/core/save/saved_value.h"
#include "game/core/time/local_timer.h"

namespace game {

// A stretch of real time after which something comes anew: quests, missions. It goes on while the game is
// closed, as its beginning is saved; the next one begins when its owner notices that this one is over,
// however late.
class ResetPeriod {
public:
    using Report = void (*)();
    // `unreadable` is called once when the saved beginning is no date.
    ResetPeriod(PrefsWrapperString& savedStart, int minutes, Report unreadable = nullptr)
        : savedStart_(savedStart), length_(std::max(minutes, 1)), unreadable_(unreadable) {}

    bool HasBegun() const { return !savedStart_.Value().empty(); }
    void Begin() { savedStart_.SetValue(LocalTimer::GetNowDateString()); }
    // A start that cannot be read, or lies in the future, is set to now; otherwise nothing new might come for
    // years.
    std::chrono::milliseconds TimeLeft() {
        const Moment now = TrustedClock::Now();
        Moment start;
        const bool isDate = LocalTimer::TryParseDateTimeString(savedStart_.Value(), start);
        if (!isDate || start > now) {
            Begin();
            start = now;
        }
        if (!isDate && unreadable_) unreadable_();
        return start + length_ - now;
    }
    bool IsOver() { return TimeLeft() < std::chrono::milliseconds(0); }
    void EndIn(std::chrono::seconds left) {
        savedStart_.SetValue(LocalTimer::FromDateTimeToString(TrustedClock::Now() + left - length_));
    }

private:
    PrefsWrapperString& savedStart_;
    std::chrono::minutes length_;
    Report unreadable_;
};

}  // namespace game
