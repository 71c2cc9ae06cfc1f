#include "templates/core/effects/particle_kinds.h"

#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"

namespace game {
namespace {
using Look = ParticleSystem::Look;
constexpr float kRestHeight = 0.09f;  // at which things lie on the floor without sinking in
}  // namespace

void MakeClouds(ParticleSystem& clouds, FloatRange size, FloatRange seconds, const Gradient& colors) {
    clouds.startSize = size;
    clouds.startRotation = {0, 360};
    clouds.startLifetime = seconds;
    clouds.startColor = colors;
    clouds.colorOverLife = FadesAfter(0.2f);
    clouds.SetSharedMaterial(PuffPaint());
}

void MakeSparks(ParticleSystem& sparks, FloatRange speed, FloatRange size, FloatRange seconds,
                const Gradient& colors) {
    sparks.look = Look::Stretched;
    sparks.startSpeed = speed;
    sparks.startSize = size;
    sparks.startLifetime = seconds;
    sparks.startColor = colors;
    sparks.order = 3;
    sparks.SetSharedMaterial(GlowPaint());
}

void MakeRing(ParticleSystem& ring, float size, float seconds, Color color) {
    ring.look = Look::Flat;
    ring.shape = ParticleSystem::Shape::Point;
    ring.startSpeed = 0;
    ring.startSize = size;
    ring.startLifetime = seconds;
    ring.startColor = color;
    ring.sizeOverLife = Curve::Smooth({{0, 0.2f}, {0.4f, 0.85f}, {1, 1}});
    ring.colorOverLife = FadesAfter(0.3f);
    ring.SetSharedMaterial(RingPaint());
}

void MakeThings(ParticleSystem& things, const std::shared_ptr<Mesh>& mesh, FloatRange speed, FloatRange size,
                FloatRange seconds) {
    things.look = Look::Solid;
    things.mesh = mesh;
    things.shape = ParticleSystem::Shape::Hemisphere;
    things.startSpeed = speed;
    things.gravity = 13;
    things.startSize = size;
    things.startRotation = {0, 360};
    things.spin = {-540, 540};
    things.startLifetime = seconds;
    things.groundHeight = kRestHeight;
    things.sizeOverLife = Curve::Smooth({{0, 1}, {0.8f, 1}, {1, 0}});
    things.SetSharedMaterial(SurfacePaint());
}

}  // namespace game
