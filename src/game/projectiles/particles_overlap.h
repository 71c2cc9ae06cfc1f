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
    Event<> EventHit;  // for each particle that touches him, in every physics step

    int particlesPoolSize = 30;  // of more particles, only the first are looked at
    float radius = 0.3f;         // units around each
    Ref<ParticleSystem> particleSystem;

    bool Reaches(Vec3 place, float size) const;  // whether a particle is as near to it as this

    void OnPhysicsStep() override;
};

}  // namespace game
