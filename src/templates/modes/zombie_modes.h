#pragma once

namespace engine {
class Scene;
}

namespace game {

class ThingCatalogue;

// Adds the survival and the infection mode, for levels that are played in one of them.
void AddZombieModes(engine::Scene& scene);
void AddZombieThings(ThingCatalogue& catalogue);

}  // namespace game
