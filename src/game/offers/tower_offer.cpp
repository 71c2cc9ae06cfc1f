#include "game/offers/tower_offer.h"

#include <algorithm>

#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_events.h"
#include "game/core/time/local_timer.h"

namespace game {

float DaysOfTowerOffer(const std::string& startDate, float days) {
    Moment start, eventStart;
    if (!RemoteConfigInitter::TeslaEventConfig || !LocalTimer::TryParseDateTimeString(startDate, start) ||
        !LocalTimer::TryParseDateTimeString(TeslaEventState::instance->TimerStartDateString(), eventStart))
        return days;
    const std::chrono::duration<float, std::chrono::days::period> intoEvent = start - eventStart;
    return std::min(days, RemoteConfigInitter::TeslaEventConfig->DurationInDays - intoEvent.count());
}

}  // namespace game
