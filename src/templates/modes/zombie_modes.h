#pragma once

namespace engine {
class Scene;
}

namespace game {

class ThingCatalogue;

// Survival and infection, for levels that are played so.
void AddZombieModes(engine::Scene& scene);
void AddZombieThings(ThingCatalogue& catalogue);

}  // namespace game
