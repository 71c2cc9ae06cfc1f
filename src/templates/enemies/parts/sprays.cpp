#include "templates/enemies/parts/sprays.h"

#include "engine/render/effects/particle_system.h"
#include "game/enemies/modules/spray_attack.h"
#include "game/projectiles/particles_overlap.h"
#include "templates/core/effects/particle_paint.h"

namespace game {

void AddStream(SprayAttackModFSM& spray, SceneObject& muzzle, Color from, Color to) {
    SceneObject& object = muzzle.AddChild("Stream");
    ParticleSystem& stream = object.AddComponent<ParticleSystem>([=](ParticleSystem& drops) {
        drops.playsWhenEnabled = false;
        drops.loops = true;
        drops.rate = 45;
        drops.coneAngle = 7;
        drops.radius = 0.05f;
        drops.startSpeed = {8, 9.5f};
        drops.drag = 0.6f;
        drops.startSize = {0.5f, 0.9f};
        drops.startRotation = {0, 360};
        drops.startLifetime = {0.55f, 0.75f};
        drops.startColor = {from, to};
        drops.sizeOverLife = Curve::Smooth({{0, 0.25f}, {0.5f, 0.9f}, {1, 1.3f}});
        drops.colorOverLife = FadesAfter(0.6f);
        drops.SetSharedMaterial(PuffPaint());
    });
    spray.shootVfx = &stream;
    spray.particlesOverlap = &object.AddComponent<ParticlesOverlap>(
        [&](ParticlesOverlap& overlap) { overlap.particleSystem = &stream; });
}

}  // namespace game
