#pragma once

namespace engine {
class SceneObject;
}

namespace game {

class ThingCatalogue;
class ThingSettings;

// One file for each kind of thing.
void AddLevelProps(ThingCatalogue& catalogue);

void AddBalloons(ThingCatalogue& catalogue);
void AddDoors(ThingCatalogue& catalogue);
void AddExplosiveBarrels(ThingCatalogue& catalogue);
void AddKeys(ThingCatalogue& catalogue);
void AddPickups(ThingCatalogue& catalogue);
void AddSafes(ThingCatalogue& catalogue);

// A door that opens when its power is cut.
void BuildElectricDoor(engine::SceneObject& object, const ThingSettings& settings);

}  // namespace game
