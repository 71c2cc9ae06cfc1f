#include "game/events/framework/live_event.h"

#include <algorithm>

#include "game/events/cards/card_controller.h"
#include "game/events/framework/event_availability.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/framework/event_settings.h"

namespace game {
namespace {

std::vector<std::unique_ptr<LiveEvent>>& Events() {
    static std::vector<std::unique_ptr<LiveEvent>> events = MakeLiveEvents();
    return events;
}

std::optional<ILiveEvent::Seconds> Remaining(const LocalTimer* timer) {
    if (!timer) return {};
    const auto left = std::chrono::duration_cast<std::chrono::seconds>(timer->RemainsTime()).count();
    return std::max(0, static_cast<int>(left));
}

const KnownEvent& FindKnown(EventType type) {
    const auto* known = std::ranges::find(kKnownEvents, type, &KnownEvent::type);
    if (known == std::end(kKnownEvents)) throw OutOfRangeError("eventType");
    return *known;
}

}  // namespace

const std::vector<std::unique_ptr<LiveEvent>>& LiveEvent::All() { return Events(); }

void LiveEvent::Replace(std::unique_ptr<LiveEvent> event) {
    for (std::unique_ptr<LiveEvent>& known : Events())
        if (known->Type() == event->Type()) return known.swap(event);
}

LiveEvent::LiveEvent(EventType type) : known_(FindKnown(type)) {}

LiveEvent& LiveEvent::Get(EventType type) {
    const auto found = std::ranges::find(All(), type, [](const auto& event) { return event->Type(); });
    if (found == All().end()) throw OutOfRangeError("eventType");
    return **found;
}

bool LiveEvent::IsUnlocked() const {
    return EventAvailability::IsOn(Type()) && EventAvailability::IsUnlocked(Type());
}
int LiveEvent::GetContractIndexToEnable() const {
    return EventAvailability::IsOn(Type()) ? EventAvailability::GetContractIndexToEnable(Type()) : -1;
}
LocalTimer* LiveEvent::Countdown() const { return Controller().TryGetEventTimer(); }
std::optional<ILiveEvent::Seconds> LiveEvent::TimeLeft() const { return Remaining(Countdown()); }
std::optional<ILiveEvent::Seconds> LiveEvent::TimeToNext() const {
    return Remaining(Controller().TryGetCooldownTimer());
}
std::string LiveEvent::Name() const { return Settings().EventName(); }

CardController* LiveEvent::Cards() const {
    return CardControllerHub::instance ? CardControllerHub::instance->TryGet(Type()) : nullptr;
}
std::optional<int> LiveEvent::PlayCards() const {
    const CardController* cards = Cards();
    return cards ? std::optional(cards->CalculateCardAmount()) : std::nullopt;
}
void LiveEvent::RetryLevel() {
    if (CardController* cards = Cards()) cards->SpendCard();
    TryAgain();
}

}  // namespace game
