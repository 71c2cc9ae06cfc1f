#include "templates/core/effects/explosion.h"

#include "engine/render/effects/particle_system.h"
#include "templates/core/effects/particle_paint.h"

namespace game {
namespace {
using Shape = ParticleSystem::Shape;
using Look = ParticleSystem::Look;

constexpr float kMiddle = 0.35f, kFloor = 0.06f;  // heights in a blast of one unit
constexpr BlastColors kFire{Color::Hex(0xfff6c2), Color::Hex(0xff8a1f), Color::Hex(0x4a4352)};

// Some way up, so that the floor does not cut through it.
template <typename SetUp>
void AddBurst(SceneObject& blast, const char* name, float height, int count, SetUp&& setUp) {
    SceneObject& object = blast.AddChild(name);
    object.SetLocalPosition({0, height, 0});
    object.AddComponent<ParticleSystem>([&](ParticleSystem& burst) {
        burst.duration = 0.05f;
        burst.maxParticles = count;
        burst.bursts = {{0, count}};
        burst.growsWithObject = true;
        setUp(burst);
    });
}
}  // namespace

void BuildExplosion(SceneObject& object, const BlastColors& colors) {
    AddBurst(object, "Fire", kMiddle, 16, [&](ParticleSystem& fire) {
        fire.shape = Shape::Hemisphere;
        fire.radius = 0.45f;
        fire.startSpeed = {0.6f, 2.2f};
        fire.drag = 4;
        fire.startSize = {0.45f, 0.85f};
        fire.startRotation = {0, 360};
        fire.startLifetime = {0.25f, 0.5f};
        fire.startColor = {colors.fire, Lerp(colors.fire, colors.core, 0.6f)};
        fire.sizeOverLife = Curve::Smooth({{0, 0.5f}, {0.25f, 1}, {1, 0.3f}});
        fire.colorOverLife = FadesAfter(0.4f);
        fire.order = 2;
        fire.SetSharedMaterial(PuffPaint());
    });
    AddBurst(object, "Flash", kMiddle, 1, [&](ParticleSystem& flash) {
        flash.shape = Shape::Point;
        flash.startSpeed = 0;
        flash.startSize = 3;
        flash.startLifetime = 0.16f;
        flash.startColor = colors.core;
        flash.colorOverLife = FadesAfter(0.3f);
        flash.order = 3;
        flash.SetSharedMaterial(GlowPaint());
    });
    // Ends where the blast's reach ends.
    AddBurst(object, "Wave", kFloor, 1, [&](ParticleSystem& wave) {
        wave.look = Look::Flat;
        wave.shape = Shape::Point;
        wave.startSpeed = 0;
        wave.startSize = 2.1f;
        wave.startLifetime = 0.35f;
        wave.startColor = Lerp(colors.fire, colors.core, 0.4f);
        wave.sizeOverLife = Curve::Smooth({{0, 0.2f}, {0.4f, 0.85f}, {1, 1}});
        wave.colorOverLife = FadesAfter(0.3f);
        wave.SetSharedMaterial(RingPaint());
    });
    AddBurst(object, "Sparks", kMiddle, 14, [&](ParticleSystem& sparks) {
        sparks.look = Look::Stretched;
        sparks.stretch = 0.05f;
        sparks.shape = Shape::Hemisphere;
        sparks.radius = 0.2f;
        sparks.startSpeed = {2.5f, 5};
        sparks.drag = 2;
        sparks.gravity = 6;
        sparks.startSize = {0.04f, 0.09f};
        sparks.startLifetime = {0.3f, 0.6f};
        sparks.startColor = {colors.core, colors.fire};
        sparks.order = 3;
        sparks.SetSharedMaterial(GlowPaint());
    });
    AddBurst(object, "Smoke", kMiddle, 8, [&](ParticleSystem& smoke) {
        smoke.startDelay = 0.08f;
        smoke.shape = Shape::Hemisphere;
        smoke.radius = 0.5f;
        smoke.startSpeed = {0.2f, 0.8f};
        smoke.gravity = -1;
        smoke.startSize = {0.45f, 0.8f};
        smoke.startRotation = {0, 360};
        smoke.spin = {-40, 40};
        smoke.startLifetime = {0.6f, 1.1f};
        smoke.startColor = colors.smoke.WithAlpha(0.55f);
        smoke.sizeOverLife = Curve::Smooth({{0, 0.4f}, {0.4f, 0.9f}, {1, 1.2f}});
        smoke.colorOverLife = FadesAfter(0.2f);
        smoke.SetSharedMaterial(PuffPaint());
    });
}

const Template kExplosionEffect{"Explosion", [](SceneObject& object) { BuildExplosion(object, kFire); }};

}  // namespace game
