#include "game/events/framework/live_event.h"
#include "game/events/icebase/icebase_event.h"
#include "game/events/tower/tower_event.h"

namespace game {

std::vector<std::unique_ptr<LiveEvent>> MakeLiveEvents() {
    std::vector<std::unique_ptr<LiveEvent>> events;
    events.push_back(std::make_unique<TowerEvent>());
    events.push_back(std::make_unique<IceBaseEvent>());
    return events;
}

}  // namespace game
