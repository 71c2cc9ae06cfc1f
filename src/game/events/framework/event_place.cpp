#include "game/events/framework/event_place.h"

#include <array>

#include "engine/core/error.h"

namespace game {
namespace {
std::unique_ptr<EventPlace>& Place(EventType eventType) {
    static std::array places{std::make_unique<EventPlace>(), std::make_unique<EventPlace>()};
    switch (eventType) {
        case EventType::Tesla:
            return places[0];
        case EventType::IceBase:
            return places[1];
        default:
            throw OutOfRangeError("eventType");
    }
}
}  // namespace

EventPlace& EventPlace::Get(EventType eventType) { return *Place(eventType); }
void EventPlace::Set(EventType eventType, std::unique_ptr<EventPlace> place) {
    Place(eventType) = std::move(place);
}

}  // namespace game
