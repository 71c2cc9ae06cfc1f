#include "templates/core/effects/explosion.h"

#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"

namespace game {
namespace {
using Shape = ParticleSystem::Shape;

constexpr float kMiddle = 0.35f, kRingHeight = 0.06f;  // heights in a blast with a radius of one metre
constexpr BlastColors kFire{Color::Hex(0xfff6c2), Color::Hex(0xff8a1f), Color::Hex(0x4a4352)};

// Adds a part of the explosion at some height, so that the floor does not cut through it.
template <typename SetUp>
void AddPart(SceneObject& blast, float height, int count, SetUp&& setUp) {
    SceneObject& part = blast.AddChild("Part");
    part.SetLocalPosition({0, height, 0});
    AddBurst(part, count, setUp).growsWithObject = true;
}
}  // namespace

void BuildExplosion(SceneObject& object, const BlastColors& colors) {
    AddPart(object, kMiddle, 16, [&](ParticleSystem& fire) {
        MakeClouds(fire, {0.45f, 0.85f}, {0.25f, 0.5f}, {colors.fire, Lerp(colors.fire, colors.core, 0.6f)});
        fire.shape = Shape::Hemisphere;
        fire.radius = 0.45f;
        fire.startSpeed = {0.6f, 2.2f};
        fire.drag = 4;
        fire.sizeOverLife = Curve::Smooth({{0, 0.5f}, {0.25f, 1}, {1, 0.3f}});
        fire.colorOverLife = FadesAfter(0.4f);
        fire.order = 2;
    });
    AddPart(object, kMiddle, 1, [&](ParticleSystem& flash) {
        flash.shape = Shape::Point;
        flash.startSpeed = 0;
        flash.startSize = 3;
        flash.startLifetime = 0.16f;
        flash.startColor = colors.core;
        flash.colorOverLife = FadesAfter(0.3f);
        flash.order = 3;
        flash.SetSharedMaterial(GlowPaint());
    });
    // A ring that shows how far the explosion reaches.
    AddPart(object, kRingHeight, 1,
            [&](ParticleSystem& wave) { MakeRing(wave, 2.1f, 0.35f, Lerp(colors.fire, colors.core, 0.4f)); });
    AddPart(object, kMiddle, 14, [&](ParticleSystem& sparks) {
        MakeSparks(sparks, {2.5f, 5}, {0.04f, 0.09f}, {0.3f, 0.6f}, {colors.core, colors.fire});
        sparks.shape = Shape::Hemisphere;
        sparks.radius = 0.2f;
        sparks.drag = 2;
        sparks.gravity = 6;
    });
    AddPart(object, kMiddle, 8, [&](ParticleSystem& smoke) {
        MakeClouds(smoke, {0.45f, 0.8f}, {0.6f, 1.1f}, colors.smoke.WithAlpha(0.55f));
        smoke.startDelay = 0.08f;
        smoke.shape = Shape::Hemisphere;
        smoke.radius = 0.5f;
        smoke.startSpeed = {0.2f, 0.8f};
        smoke.gravity = -1;
        smoke.spin = {-40, 40};
        smoke.sizeOverLife = Curve::Smooth({{0, 0.4f}, {0.4f, 0.9f}, {1, 1.2f}});
    });
}

const Template kExplosionEffect{"Explosion", [](SceneObject& object) { BuildExplosion(object, kFire); }};

}  // namespace game
