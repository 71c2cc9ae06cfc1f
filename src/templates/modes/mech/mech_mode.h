#pragma once

namespace engine {
class Scene;
}

namespace game {

class ThingCatalogue;

// What levels of this mode are built from: the mech in its cage, the course, and who waits there.
void AddMechThings(ThingCatalogue& catalogue);
void AddMechAndCage(ThingCatalogue& catalogue);
void AddMechCourse(ThingCatalogue& catalogue);
void AddMechEnemies(ThingCatalogue& catalogue);

// The mode itself, in levels with a mech.
void AddMechMode(engine::Scene& scene);

}  // namespace game
