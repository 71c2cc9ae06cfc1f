#pragma once

namespace engine {
class SceneObject;
}

namespace game {

class ThingCatalogue;
class ThingSettings;

// Each kind of device has its own file, with its look, its parts and its numbers.
void AddDevices(ThingCatalogue& catalogue);

void AddButtons(ThingCatalogue& catalogue);
void AddCameras(ThingCatalogue& catalogue);
void AddDoors(ThingCatalogue& catalogue);
void AddFans(ThingCatalogue& catalogue);
void AddLasers(ThingCatalogue& catalogue);
void AddLiveFloors(ThingCatalogue& catalogue);
void AddMovingBlocks(ThingCatalogue& catalogue);
void AddSafes(ThingCatalogue& catalogue);
void AddSirens(ThingCatalogue& catalogue);
void AddTerminals(ThingCatalogue& catalogue);

// A door that opens when its power is cut.
void BuildElectricDoor(engine::SceneObject& object, const ThingSettings& settings);

}  // namespace game
