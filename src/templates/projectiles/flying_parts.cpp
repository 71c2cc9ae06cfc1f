#include "templates/projectiles/flying_parts.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/trail_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "templates/core/effects/particle_paint.h"

namespace game {

void AddFlightBody(SceneObject& object, float radius) {
    object.SetLayer(layers::kIgnored);
    object.AddComponent<SphereCollider>([=](SphereCollider& sphere) {
        sphere.SetRadius(radius);
        sphere.SetTrigger(true);
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) { body.SetGravity(false); });
}

std::shared_ptr<Mesh> DropOfLight(Color color, float radius, float length) {
    Mesh drop = shapes::Capsule(radius, length, 12, 4).Rotate({90, 0, 0}).Paint(color);
    const Mesh heart = shapes::Capsule(radius * 0.75f, length * 0.75f, 10, 4).Rotate({90, 0, 0}).Paint(kCore);
    return drop.Add(heart, {0, radius * 0.6f, 0}).Share();
}

void AddTrail(SceneObject& object, Color color, float width, float seconds) {
    object.AddComponent<TrailRenderer>([=](TrailRenderer& trail) {
        trail.time = seconds;
        trail.width = width;
        trail.widthAlong = Curve::Smooth({{0, 1}, {1, 0.15f}});
        trail.color = {{0, Lerp(color, kCore, 0.5f)}, {0.3f, color}, {1, color.WithAlpha(0)}};
    });
}

ParticleSystem& AddHitSparks(SceneObject& object, Color color) {
    return object.AddChild("Hit").AddComponent<ParticleSystem>([=](ParticleSystem& sparks) {
        sparks.playsWhenEnabled = false;
        sparks.duration = 0.6f;
        sparks.maxParticles = 12;
        sparks.bursts = {{0, 12}};
        sparks.shape = ParticleSystem::Shape::Sphere;
        sparks.radius = 0.08f;
        sparks.startSpeed = {1.5f, 5};
        sparks.drag = 5;
        sparks.startSize = {0.12f, 0.32f};
        sparks.startLifetime = {0.2f, 0.4f};
        sparks.spin = {-360, 360};
        sparks.startColor = {kCore, color};
        sparks.sizeOverLife = Curve::Smooth({{0, 1}, {1, 0}});
        sparks.order = 2;
        sparks.SetSharedMaterial(StarPaint());
    });
}

}  // namespace game
