#include "game/core/play/collision_layers.h"

#include "engine/physics/physics.h"

namespace game {

void SetCollisionLayers() {
    using namespace engine;
    const auto pass = [](int layer, int other) { Physics::Current().SetCollides(layer, other, false); };
    // Loose parts that lie about are in no character's way.
    for (const int other :
         {layers::kLivingBodies, layers::kCharacters, layers::kCorpses, layers::kLooseParts})
        pass(layers::kLooseParts, other);
    // Corpses do not collide with the separate head colliders of the sniper mode, just as they don't with
    // living bodies.
    pass(layers::kSniperHeads, layers::kCorpses);
    // Characters that follow the hero push neither him nor each other.
    pass(layers::kCharacters, layers::kLivingBodies);
    pass(layers::kCharacters, layers::kCharacters);
    for (int other = 0; other < 32; ++other) pass(layers::kSmoke, other);
    // Flying objects and the colliders of pits are both on this layer, and pits only stop walking characters.
    pass(layers::kIgnored, layers::kIgnored);
}

}  // namespace game
