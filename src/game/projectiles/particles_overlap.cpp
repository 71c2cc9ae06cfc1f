#include "game/projectiles/particles_overlap.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/character/character.h"

namespace game {

void ParticlesOverlap::OnPhysicsStep() {
    particleSystem->Splash([](const Particle& drop) {
        constexpr float kDrop = 0.1f;  // metres; a drop's radius
        Collider* wall = nullptr;
        return Physics::Current().OverlapSphere(drop.position, kDrop, {&wall, 1}, masks::kWallsAndGlass) > 0;
    });
    const std::vector<Particle>& particles = particleSystem->Particles();
    const size_t count = std::min(particles.size(), static_cast<size_t>(particlesPoolSize));
    constexpr LayerMask kSolid = ~MaskOf(layers::kSmoke);
    int touching = 0;
    for (size_t i = 0; i < count; ++i) {
        Collider* found = nullptr;
        if (Physics::Current().OverlapSphere(particles[i].position, radius, {&found, 1}, kSolid) > 0 &&
            found->Object().GetComponent<Character>())
            ++touching;
    }
    while (touching-- > 0) EventHit();
}

bool ParticlesOverlap::Reaches(Vec3 place, float size) const {
    return std::ranges::any_of(particleSystem->Particles(), [=, this](const Particle& particle) {
        return glm::distance(particle.position, place) < radius + size;
    });
}

}  // namespace game
