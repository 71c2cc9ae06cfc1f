#include "game/offers/offer_cycle.h"

#include <algorithm>

#include "game/core/config/purchases.h"

namespace game {
namespace {
constexpr double kMinutesInDay = 24 * 60;

void Drop(std::unique_ptr<LocalTimer>& timer) {
    if (const std::unique_ptr<LocalTimer> dropped = std::exchange(timer, nullptr)) dropped->Stop();
}
}  // namespace

OfferCycle::OfferCycle(Saved saved, Days (*days)(const PurchasesSettings&), bool (*isWanted)())
    : saved_(saved), days_(days), isWanted_(isWanted) {}

// The cooldown lasts at least as long as the offer. If it ended before, its end would withdraw the offer.
OfferCycle::Days OfferCycle::GetDays() const {
    const Days days = days_(Purchases());
    return {days.duration, std::max(days.duration, days.cooldown)};
}

bool OfferCycle::IsPausing() const {
    return LocalTimer::IsRunning(Value(saved_.cooldownStartDate).Value(), GetDays().cooldown * kMinutesInDay);
}

bool OfferCycle::MayBeGiven() const {
    return model_ && !model_->IsActive && GetDays().duration > 0 && !Value(saved_.given).Value() &&
           !IsPausing();
}

void OfferCycle::Give() {
    const std::string now = LocalTimer::GetNowDateString();
    Value(saved_.given).SetValue(true);
    Value(saved_.startDate).SetValue(now);
    Value(saved_.cooldownStartDate).SetValue(now);
    // A player who has seen the offer finds it again, even if the game is killed.
    KeyValueStore::Shared().Flush();
    Init();
}

void OfferCycle::SetBought() { Value(saved_.bought).SetValue(true); }

void OfferCycle::Init() {
    if (!RemoteConfigInitter::PurchasesSettings) return;
    Drop(cooldownTimer_);
    const Days days = GetDays();
    if (IsPausing()) {
        cooldownTimer_ = std::make_unique<LocalTimer>(Value(saved_.cooldownStartDate).Value(),
                                                      days.cooldown * kMinutesInDay);
        cooldownTimer_->Completed.Add<&OfferCycle::OnCooldownIsOver>(this);
    } else {
        ResetSave();
    }
    const std::string start = Value(saved_.startDate).Value();
    const bool isActive = !Value(saved_.bought).Value() && isWanted_() &&
                          LocalTimer::IsRunning(start, days.duration * kMinutesInDay);
    const auto former =
        std::exchange(model_, std::make_unique<SpecialOfferModel>(isActive, start, days.duration));
    // An offer that goes on keeps its timer, since a widget may be showing it.
    const bool goesOn = isActive && timer_ && former->GetStartDate() == start &&
                        former->GetDurationInMinutes() == model_->GetDurationInMinutes();
    if (!goesOn) Drop(timer_);
    if (isActive && !goesOn) {
        timer_ = std::make_unique<LocalTimer>(*model_);
        timer_->Completed.Add<&OfferCycle::OnOfferIsOver>(this);
        timer_->Start();
    }
    // Comes last, since the timer calls OnCooldownIsOver at once if the cooldown has ended by now.
    if (cooldownTimer_) cooldownTimer_->Start();
}

void OfferCycle::SwitchOff() {
    if (model_) model_->IsActive = false;
    Drop(timer_);
}

void OfferCycle::ResetSave() {
    Value(saved_.startDate).SetToDefault();
    Value(saved_.cooldownStartDate).SetToDefault();
    Value(saved_.given).SetToDefault();
    Value(saved_.bought).SetToDefault();
}

void OfferCycle::OnOfferIsOver() {
    SwitchOff();
    Ended();
    Changed();
}

void OfferCycle::OnCooldownIsOver() {
    ResetSave();
    Drop(cooldownTimer_);
    Changed();
}

}  // namespace game
