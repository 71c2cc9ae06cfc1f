#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Lets the particles of a spray hit the hero, and end at walls.
class ParticlesOverlap final : public Component {
public:
    Event<> EventHit;  // for each particle that touches the hero, in every physics step

    int particlesPoolSize = 30;  // only the first so many particles can hit the hero
    float radius = 0.3f;         // metres around each particle
    Ref<ParticleSystem> particleSystem;

    // Whether a particle touches the ball of radius `size` around `place`.
    bool Reaches(Vec3 place, float size) const;

    void OnPhysicsStep() override;
};

}  // namespace game
