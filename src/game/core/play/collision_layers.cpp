#include "game/core/play/collision_layers.h"

#include "engine/physics/physics.h"

namespace game {

void SetCollisionLayers() {
    using namespace engine;
    const auto pass = [](int layer, int other) { Physics::Current().SetCollides(layer, other, false); };
    // What lies about is in nobody's way.
    for (const int other :
         {layers::kLivingBodies, layers::kCharacters, layers::kCorpses, layers::kLooseParts})
        pass(layers::kLooseParts, other);
    // The dead push the living as little by their heads as by the rest of them.
    pass(layers::kSniperHeads, layers::kCorpses);
    // Those who follow the hero do not push him.
    pass(layers::kCharacters, layers::kLivingBodies);
    pass(layers::kCharacters, layers::kCharacters);
    for (int other = 0; other < 32; ++other) pass(layers::kSmoke, other);
    // What flies does not touch a pit, which only holds who walks.
    pass(layers::kIgnored, layers::kIgnored);
}

}  // namespace game
