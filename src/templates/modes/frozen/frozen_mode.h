#pragma once

namespace engine {
class Scene;
}

namespace game {

class ThingCatalogue;

// What levels of this mode are built from: boxes of ice in their rooms, the door with the locks, storms.
void AddFrozenThings(ThingCatalogue& catalogue);
void AddIceBoxes(ThingCatalogue& catalogue);
void AddBossDoor(ThingCatalogue& catalogue);

// The mode itself, in levels with such a door.
void AddFrozenMode(engine::Scene& scene);

}  // namespace game
