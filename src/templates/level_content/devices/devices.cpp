#include "templates/level_content/devices/devices.h"

namespace game {

void AddDevices(ThingCatalogue& catalogue) {
    for (const auto add : {AddButtons, AddCameras, AddDoors, AddFans, AddLasers, AddLiveFloors,
                           AddMovingBlocks, AddSafes, AddSirens, AddTerminals})
        add(catalogue);
}

}  // namespace game
