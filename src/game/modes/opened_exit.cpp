#include "game/modes/opened_exit.h"

#include "game/level/flow/level_end_node.h"
#include "game/ui/hud/elevator_opened_announcer.h"
#include "game/ui/hud/ui_connector.h"
#include "game/widgets/world/marker_factory.h"

namespace game {

Routine AnnounceOpenedExit() {
    UIMarkerFactory::Create<UIMarker>(LevelEndNode::instance->Object(), UIMarkerIcon::Elevator);
    if (UIElevatorOpenedAnnouncer* banner = UIConnector::GetElevatorOpenedAnnouncer())
        co_await banner->ShowRoutine();
}

}  // namespace game
