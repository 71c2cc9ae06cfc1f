#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/core/play/flat_heights.h"
#include "game/projectiles/bullets.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/modes/mech/mech_parts.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {
constexpr Color kFire = Color::Hex(0xff7a1f), kSnowPuff = Color::Hex(0xf2f9ff);

void BuildShot(SceneObject& object) {
    constexpr float kRadius = 0.17f;
    static const auto drop = DropOfLight(kHeroLight, kRadius, 0.7f);
    AddFlightBody(object, kRadius);
    AddTrail(object, kHeroLight, kRadius * 1.5f, 0.12f);
    object.AddComponent<BulletProjectileWithFx>([&](BulletProjectileWithFx& bullet) {
        bullet.damageRadius = 0.5f;
        bullet.immediateDisableRenderers = {&AddModel(object.AddChild("Drop"), drop, GlowingPaint())};
        bullet.hitFx = &AddHitSparks(object, kHeroLight);
    });
}

void BuildImpact(SceneObject& object) {
    AddBurst(object, 14, [](ParticleSystem& sparks) {
        MakeSparks(sparks, {2, 6}, {0.06f, 0.14f}, {0.15f, 0.35f}, {kCore, kFire});
        sparks.shape = ParticleSystem::Shape::Sphere;
    });
}

void BuildMuzzleFlash(SceneObject& object) {
    AddBurst(object, 5, [](ParticleSystem& flash) {
        flash.coneAngle = 20;
        flash.startSpeed = {1, 6};
        flash.drag = 8;
        flash.startSize = {0.35f, 0.7f};
        flash.startLifetime = {0.05f, 0.1f};
        flash.startColor = {Color::Hex(0xffb02e), Color::Hex(0xfff3b8)};
        flash.followsObject = true;  // otherwise the mech would overtake its own muzzle flash
        flash.SetSharedMaterial(StarPaint());
    });
}

void BuildStep(SceneObject& object) {
    AddBurst(object, 9, [](ParticleSystem& snow) {
        MakeClouds(snow, {0.3f, 0.7f}, {0.3f, 0.7f}, kSnowPuff.WithAlpha(0.85f));
        snow.shape = ParticleSystem::Shape::Circle;
        snow.radius = 0.35f;
        snow.startSpeed = {0.8f, 2};
        snow.drag = 3;
    });
}

void BuildBoarding(SceneObject& object) {
    AddBurst(object, 24, [](ParticleSystem& light) {
        MakeSparks(light, {2, 5}, {0.08f, 0.16f}, {0.3f, 0.6f}, {kCore, kHeroLight});
        light.shape = ParticleSystem::Shape::Sphere;
        light.radius = 0.8f;
    });
    AddBurst(object.AddChild("Ring"), 1, [](ParticleSystem& ring) { MakeRing(ring, 5, 0.4f, kHeroLight); });
}

// A wall of fire that runs outwards over the floor.
void BuildFireNova(SceneObject& object) {
    for (int ring = 0; ring < 3; ++ring)
        AddBurst(object.AddChild("Ring"), 1, [=](ParticleSystem& wave) {
            MakeRing(wave, 26 - 6 * static_cast<float>(ring), 0.8f, ring ? kFire : Color::Hex(0xffd23f));
            wave.startDelay = 0.08f * static_cast<float>(ring);
        });
    AddBurst(object.AddChild("Flames"), 90, [](ParticleSystem& flames) {
        MakeClouds(flames, {0.9f, 1.8f}, {0.5f, 0.9f}, {kFire, Color::Hex(0xffe27a)});
        flames.shape = ParticleSystem::Shape::Circle;
        flames.radius = 1.2f;
        flames.startSpeed = {10, 19};
        flames.drag = 1.2f;
        flames.order = 2;
    });
}

void BuildExplosionOfMachine(SceneObject& object) {
    object.SetLocalScale(2.2f);
    BuildExplosion(object, {Color::Hex(0xfff6c2), kFire, Color::Hex(0x55607a)});
}

void BuildHijackStarted(SceneObject& object) {
    object.SetLocalPosition({0, flat::kLight, 0});
    AddBurst(object, 2, [](ParticleSystem& ring) {
        MakeRing(ring, 12, 0.7f, Color::Hex(0xff4a3d));
        ring.bursts = {{0, 1}, {0.15f, 1}};
        ring.duration = 0.3f;
    });
}
}  // namespace

const Template kMechShot{"Mech shot", BuildShot};
const Template kMechImpact{"Mech impact", BuildImpact};
const Template kMechMuzzleFlash{"Mech muzzle flash", BuildMuzzleFlash};
const Template kMechStep{"Mech step", BuildStep};
const Template kMechBoarding{"Mech boarding", BuildBoarding};
const Template kMechFireNova{"Mech fire nova", BuildFireNova};
const Template kMechExplosion{"Mech explosion", BuildExplosionOfMachine};
const Template kMechHijackStarted{"Mech hijack started", BuildHijackStarted};

}  // namespace game
