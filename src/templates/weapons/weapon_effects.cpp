#include "templates/weapons/weapon_effects.h"

#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_shapes.h"
#include "game/weapons/visuals/fading_shape.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/weapons/projectiles/flying_parts.h"

namespace game {
namespace {

constexpr Color kDust = Color::Hex(0xe9dcc3), kGoo = Color::Hex(0x2b2350);

template <typename SetUp>
ParticleSystem& AddCloud(SceneObject& object, Color color, int count, SetUp&& setUp) {
    return object.AddComponent<ParticleSystem>([&](ParticleSystem& cloud) {
        cloud.playsWhenEnabled = false;
        cloud.duration = 0.05f;
        cloud.bursts = {{0, count}};
        cloud.shape = ParticleSystem::Shape::Circle;
        cloud.radius = 0.2f;
        cloud.startSpeed = {2, 4};
        cloud.drag = 5;
        cloud.startSize = {0.25f, 0.5f};
        cloud.startLifetime = {0.3f, 0.5f};
        cloud.startColor = {color, Lerp(color, kWhite, 0.3f)};
        cloud.colorOverLife = FadesAfter(0.3f);
        cloud.SetSharedMaterial(PuffPaint());
        setUp(cloud);
    });
}

}  // namespace

const Template kDustPuff{"dust",
                         [](SceneObject& object) { AddCloud(object, kDust, 8, [](ParticleSystem&) {}); }};
const Template kDustRing{
    "landing", [](SceneObject& object) {
        AddCloud(object, kDust, 16, [](ParticleSystem& ring) { ring.startSpeed = {4, 7}; });
        static const auto mesh = shapes::Disc(0.8f, 1, 40).Share();
        SceneObject& flash = object.AddChild("ring");
        flash.SetLocalPosition({0, 0.05f, 0});
        AddFadingShape(flash, mesh, {.color = kHeroLight, .seconds = 0.3f, .growth = 1.8f});
    }};
const Template kGooSplash{"goo splash", [](SceneObject& object) {
                              AddCloud(object, kGoo, 14, [](ParticleSystem& goo) {
                                  goo.shape = ParticleSystem::Shape::Hemisphere;
                                  goo.gravity = 9;
                                  goo.startSize = {0.15f, 0.4f};
                              });
                          }};
const Template kGooTrail{"goo trail", [](SceneObject& object) {
                             AddCloud(object, kGoo, 0, [](ParticleSystem& goo) {
                                 goo.loops = true;
                                 goo.rate = 14;
                                 goo.startSpeed = 0.2f;
                             });
                         }};
const Template kWaveTrace{
    "wave", [](SceneObject& object) {
        static const auto mesh = [] {
            Mesh front;
            constexpr int kCorners = 14;
            constexpr float kHalfAngle = 35, kDepth = 0.16f;
            for (int i = 0; i < kCorners; ++i) {
                const auto at = [&](int corner) {
                    return Yaw((2 * static_cast<float>(corner) / kCorners - 1) * kHalfAngle) * kForward;
                };
                front.AddQuad(at(i) * (1 - kDepth), at(i), at(i + 1), at(i + 1) * (1 - kDepth));
            }
            return front.Share();
        }();
        AddFadingShape(object, mesh, {.color = kHeroLight, .seconds = 0.4f, .growth = 3});
    }};

ParticleSystem& AddSquirt(SceneObject& object, Color color) {
    return object.AddComponent<ParticleSystem>([&](ParticleSystem& stream) {
        stream.playsWhenEnabled = false;
        stream.duration = 0.3f;
        stream.rate = 90;
        stream.coneAngle = 2;
        stream.radius = 0.02f;
        stream.startSpeed = 10;
        stream.startSize = {0.12f, 0.2f};
        stream.startLifetime = 0.3f;
        stream.startColor = {color, Lerp(color, kWhite, 0.25f)};
    });
}

ParticleSystem& AddSplash(SceneObject& object, Color color) {
    return AddCloud(object, color, 12, [](ParticleSystem& drops) {
        drops.shape = ParticleSystem::Shape::Sphere;
        drops.gravity = 8;
        drops.startSize = {0.1f, 0.25f};
    });
}

}  // namespace game
