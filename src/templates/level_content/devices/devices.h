#pragma once

namespace game {

class ThingCatalogue;

// One file for each kind of device; it holds its look, its parts and its numbers.
void AddDevices(ThingCatalogue& catalogue);

void AddButtons(ThingCatalogue& catalogue);
void AddCameras(ThingCatalogue& catalogue);
void AddFans(ThingCatalogue& catalogue);
void AddLasers(ThingCatalogue& catalogue);
void AddLiveFloors(ThingCatalogue& catalogue);
void AddMovingBlocks(ThingCatalogue& catalogue);
void AddSirens(ThingCatalogue& catalogue);
void AddTerminals(ThingCatalogue& catalogue);

}  // namespace game
