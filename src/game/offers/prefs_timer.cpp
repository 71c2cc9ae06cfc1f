#include "game/offers/prefs_timer.h"

namespace game {

PrefsTimer::PrefsTimer(std::string prefsId, float delayInMinutes)
    : prefsTimer_(std::move(prefsId), ""), delayInMinutes_(delayInMinutes), localTimer_(Load()) {
    if (localTimer_) Start();
}

std::unique_ptr<LocalTimer> PrefsTimer::Load() {
    Moment start;
    if (!game::LocalTimer::TryParseDateTimeString(prefsTimer_.Value(), start)) return nullptr;
    // A cooldown that began while the device's clock was set ahead begins anew, or it could last for years.
    if (start > TrustedClock::Now()) prefsTimer_.SetValue(game::LocalTimer::GetNowDateString());
    if (!game::LocalTimer::IsRunning(prefsTimer_.Value(), delayInMinutes_)) return nullptr;
    return std::make_unique<game::LocalTimer>(prefsTimer_.Value(), delayInMinutes_);
}

bool PrefsTimer::TryStartTimer() {
    if (localTimer_) return false;
    localTimer_ = std::make_unique<game::LocalTimer>(game::LocalTimer::GetNowDateString(), delayInMinutes_);
    Save();
    Start();
    return true;
}

void PrefsTimer::Start() {
    localTimer_->Completed.Add<&PrefsTimer::Stop>(this);
    localTimer_->Start();
}

void PrefsTimer::Stop() {
    // Moved out first, so that listeners to the timer's end find no timer here.
    if (const std::unique_ptr<game::LocalTimer> ended = std::exchange(localTimer_, nullptr)) ended->Stop();
    Save();
}

void PrefsTimer::Save() {
    prefsTimer_.SetValue(localTimer_ ? game::LocalTimer::FromDateTimeToString(localTimer_->StartTime()) : "");
}

}  // namespace game
