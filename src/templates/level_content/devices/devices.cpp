#include "templates/level_content/devices/devices.h"

namespace game {

void AddDevices(ThingCatalogue& catalogue) {
    for (const auto add : {AddButtons, AddCameras, AddFans, AddLasers, AddLiveFloors, AddMovingBlocks,
                           AddSirens, AddTerminals})
        add(catalogue);
}

}  // namespace game
