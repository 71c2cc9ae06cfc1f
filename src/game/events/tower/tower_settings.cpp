#include "game/events/tower/tower_settings.h"

#include "engine/data/record.h"

namespace game {

TeslaEventSettings::TeslaEventSettings() : IEventSettings(EventType::Tesla) {
    ReadOwnRecord(ReadContent(File()), "content/" + File(), *this);
    Prepare();
}
const TeslaEventSettings& TeslaEventSettings::Shared() {
    static const TeslaEventSettings settings;
    return settings;
}

}  // namespace game
