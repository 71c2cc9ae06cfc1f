#include "templates/weapons/weapon_effects.h"

#include "engine/render/mesh_shapes.h"
#include "game/weapons/visuals/fading_shape.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {

constexpr Color kDust = Color::Hex(0xe9dcc3), kGoo = Color::Hex(0x2b2350);

Gradient Shades(Color color) { return {color, Lerp(color, kWhite, 0.3f)}; }

// Dust that spreads over the floor.
void AddDust(SceneObject& object, int count, FloatRange speed) {
    AddBurst(object, count, [&](ParticleSystem& dust) {
        MakeClouds(dust, {0.25f, 0.5f}, {0.3f, 0.5f}, Shades(kDust));
        dust.shape = ParticleSystem::Shape::Circle;
        dust.startSpeed = speed;
        dust.drag = 5;
    });
}

// Drops that fly up and fall again.
ParticleSystem& AddDrops(SceneObject& object, int count, FloatRange size, Color color) {
    return AddBurst(object, count, [&](ParticleSystem& drops) {
        MakeClouds(drops, size, {0.3f, 0.5f}, Shades(color));
        drops.shape = ParticleSystem::Shape::Hemisphere;
        drops.startSpeed = {2, 4};
        drops.gravity = 9;
    });
}

constexpr float kFrontGrowth = 3;

// A piece of a ring in front of the object. It is one metre away when it is fully grown.
std::shared_ptr<Mesh> Front() {
    constexpr int kCorners = 14;
    constexpr float kHalfAngle = 35, kOuter = 1 / kFrontGrowth, kInner = 0.78f * kOuter;
    const auto at = [](int corner) {
        return Yaw((2 * static_cast<float>(corner) / kCorners - 1) * kHalfAngle) * kForward;
    };
    Mesh front;
    for (int i = 0; i < kCorners; ++i)
        front.AddQuad(at(i) * kInner, at(i) * kOuter, at(i + 1) * kOuter, at(i + 1) * kInner);
    return front.Share();
}

}  // namespace

const Template kDustPuff{"dust", [](SceneObject& object) { AddDust(object, 8, {2, 4}); }};

const Template kDustRing{"landing", [](SceneObject& object) {
                             static const auto mesh = shapes::Disc(0.8f, 1, 40).Share();
                             AddDust(object, 16, {4, 7});
                             SceneObject& flash = object.AddChild("ring");
                             flash.SetLocalPosition({0, 0.05f, 0});
                             AddFadingShape(flash, mesh,
                                            {.color = kHeroLight, .seconds = 0.3f, .growth = 1.8f});
                         }};

const Template kGooSplash{"goo splash",
                          [](SceneObject& object) { AddDrops(object, 14, {0.15f, 0.4f}, kGoo); }};

const Template kGooBurst{"goo burst", [](SceneObject& object) {
                             BuildExplosion(object, {Color::Hex(0xc9b4ff), Color::Hex(0x8f74dd), kGoo});
                         }};

const Template kGooTrail{"goo trail", [](SceneObject& object) {
                             AddStream(object, 14, [](ParticleSystem& goo) {
                                 MakeClouds(goo, {0.15f, 0.35f}, {0.3f, 0.5f}, Shades(kGoo));
                                 goo.startSpeed = 0.2f;
                             });
                         }};

const Template kWaveFront{"wave", [](SceneObject& object) {
                              static const auto mesh = Front();
                              AddFadingShape(object, mesh,
                                             {.color = kHeroLight, .seconds = 0.4f, .growth = kFrontGrowth});
                          }};

ParticleSystem& AddSquirt(SceneObject& object, Color color) {
    ParticleSystem& squirt = AddStream(object, 90, [&](ParticleSystem& stream) {
        MakeClouds(stream, {0.12f, 0.2f}, 0.3f, Shades(color));
        stream.coneAngle = 2;
        stream.radius = 0.02f;
        stream.startSpeed = 10;
        stream.playsWhenEnabled = false;
    });
    squirt.loops = false;
    squirt.duration = 0.3f;
    return squirt;
}

ParticleSystem& AddSplash(SceneObject& object, Color color) {
    ParticleSystem& splash = AddDrops(object, 12, {0.1f, 0.25f}, color);
    splash.playsWhenEnabled = false;
    return splash;
}

}  // namespace game
