#include "game/events/cards/card_controller.h"
#include "game/events/framework/event_availability.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/framework/event_place.h"
#include "game/events/framework/event_settings.h"

namespace game {
namespace {
std::optional<LiveEvents::Seconds> Remaining(const LocalTimer* timer) {
    if (!timer) return {};
    const auto left = std::chrono::duration_cast<std::chrono::seconds>(timer->RemainsTime()).count();
    return std::max(0, static_cast<int>(left));
}
CardController* Cards(EventType eventType) {
    return CardControllerHub::instance ? CardControllerHub::instance->TryGet(eventType) : nullptr;
}
}  // namespace

bool LiveEventAnswers::IsUnlocked(EventType eventType) const {
    return EventAvailability::IsOn(eventType) && EventAvailability::IsUnlocked(eventType);
}
int LiveEventAnswers::GetContractIndexToEnable(EventType eventType) const {
    return EventAvailability::IsOn(eventType) ? EventAvailability::GetContractIndexToEnable(eventType) : -1;
}
std::optional<LiveEvents::Seconds> LiveEventAnswers::TimeLeft(EventType eventType) const {
    return Remaining(EventControllerHub::Get(eventType).TryGetEventTimer());
}
LocalTimer* LiveEventAnswers::Countdown(EventType eventType) const {
    return EventControllerHub::Get(eventType).TryGetEventTimer();
}
std::optional<LiveEvents::Seconds> LiveEventAnswers::TimeToNext(EventType eventType) const {
    return Remaining(EventControllerHub::Get(eventType).TryGetCooldownTimer());
}
std::string LiveEventAnswers::Name(EventType eventType) const {
    return GetEventSettings(eventType).EventName();
}
void LiveEventAnswers::Open(EventType eventType) { EventPlace::Get(eventType).Open(); }

std::optional<int> LiveEventAnswers::PlayCards(EventType eventType) const {
    const CardController* cards = Cards(eventType);
    return cards ? std::optional(cards->CalculateCardAmount()) : std::nullopt;
}
void LiveEventAnswers::RetryLevel(EventType eventType) {
    if (CardController* cards = Cards(eventType)) cards->SpendCard();
    EventPlace::Get(eventType).RetryLevel();
}
void LiveEventAnswers::LeaveLevel(EventType eventType) { EventPlace::Get(eventType).LeaveLevel(); }

}  // namespace game
