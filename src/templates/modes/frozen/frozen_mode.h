#pragma once

namespace engine {
class Scene;
}

namespace game {

class ThingCatalogue;

// Adds what levels of the frozen mode are built from: ice boxes in their rooms, the door with the locks, and
// areas with a storm.
void AddFrozenThings(ThingCatalogue& catalogue);
void AddIceBoxes(ThingCatalogue& catalogue);
void AddBossDoor(ThingCatalogue& catalogue);

// Adds the mode itself to levels that have a boss door.
void AddFrozenMode(engine::Scene& scene);

}  // namespace game
