#include "game/events/icebase/icebase_settings.h"

#include "engine/data/record.h"

namespace game {

IceBaseEventSettings::IceBaseEventSettings() : IEventSettings(EventType::IceBase) {
    ReadOwnRecord(ReadContent(File()), "content/" + File(), *this);
    Prepare();
}
const IceBaseEventSettings& IceBaseEventSettings::Shared() {
    static const IceBaseEventSettings settings;
    return settings;
}

}  // namespace game
