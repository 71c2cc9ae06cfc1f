#pragma once

namespace engine {
class Scene;
}

namespace game {

class ThingCatalogue;

// Adds what levels of the mech mode are built from: the mech in its cage, the course, and the enemies on it.
void AddMechThings(ThingCatalogue& catalogue);
void AddMechAndCage(ThingCatalogue& catalogue);
void AddMechCourse(ThingCatalogue& catalogue);
void AddMechEnemies(ThingCatalogue& catalogue);

// Adds the mode itself to levels that have a mech.
void AddMechMode(engine::Scene& scene);

}  // namespace game
