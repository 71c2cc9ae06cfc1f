#include "engine/render/effects/particle_system.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/projectiles/grenades.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/models.h"
#include "templates/projectiles/enemy_projectiles.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {
constexpr Color kSteel = Color::Hex(0x39435c), kWarning = Color::Hex(0xffb020);

// The material of the circle on the floor that shows how far the explosion will reach.
const std::shared_ptr<Material>& DangerPaint() {
    static const auto material =
        std::make_shared<Material>("unlit_transparent", kEnemyLight.WithAlpha(0.32f));
    return material;
}

template <float Radius>
const Template& ExplosionOf() {
    static const Template effect{"Explosion", [](SceneObject& object) {
                                     object.SetLocalScale(Radius);
                                     kExplosionEffect.build(object);
                                 }};
    return effect;
}

template <typename Kind, float Radius>
Kind& AddGrenade(SceneObject& object, const std::shared_ptr<Mesh>& mesh, float fuse) {
    AddFlightBody(object, 0.3f);
    AddTrail(object, kEnemyLight, 0.22f, 0.25f);
    AddModel(object, mesh).countsAsWall = false;
    return object.AddComponent<Kind>([=](Kind& grenade) {
        grenade.explosionRadius = Radius;
        grenade.explosionVfx = &ExplosionOf<Radius>();
        grenade.timeToExplode = fuse;
        grenade.circleMaterial = DangerPaint();
        grenade.timerColor = kEnemyLight;
        grenade.fxUpOffset = 1;
    });
}

void BuildGrenade(SceneObject& object) {
    static const auto mesh = [] {
        Mesh body = shapes::Sphere(0.22f, 12, 8).Paint(kSteel);
        body.Add(shapes::Torus(0.21f, 0.05f, 14, 6).Paint(kEnemyLight), kZero);
        return body.Add(shapes::Cylinder(0.08f, 0.14f, 8).Paint(kWarning), {0, 0.24f, 0}).Share();
    }();
    AddGrenade<GrenadeBase, 2.2f>(object, mesh, 1.2f).pathHeightMod = 0.45f;
}

void BuildSmallBomb(SceneObject& object) {
    static const auto mesh = [] {
        Mesh body = shapes::Sphere(0.17f, 12, 8).Paint(kSteel);
        return body.Add(shapes::Sphere(0.1f, 10, 6).Paint(kWarning), {0, 0.1f, 0}).Share();
    }();
    AddGrenade<GrenadeBase, 1.5f>(object, mesh, 0.8f).pathHeightMod = 0.35f;
}

// Large and slow to explode, so that the player sees it coming.
void BuildBossGrenade(SceneObject& object) {
    static const auto mesh = [] {
        Mesh body = shapes::Capsule(0.26f, 0.85f, 14, 4).Paint(kSteel);
        for (const float height : {-0.18f, 0.18f})
            body.Add(shapes::Torus(0.27f, 0.06f, 14, 6).Paint(kEnemyLight), {0, height, 0});
        return body.Share();
    }();
    GrenadeBoss& grenade = AddGrenade<GrenadeBoss, 3.0f>(object, mesh, 1.4f);
    grenade.pathHeightMod = 0.5f;
    grenade.flyRotation = {420, 0, 160};
}

void BuildMortarBomb(SceneObject& object) {
    static const auto mesh = [] {
        Mesh body = shapes::Capsule(0.2f, 0.7f, 12, 4).Rotate({90, 0, 0}).Paint(kSteel);
        body.Add(shapes::Sphere(0.19f, 12, 6).Paint(kEnemyLight), {0, 0, 0.2f});
        for (const float turn : {0.0f, 90.0f})
            body.Add(shapes::Box({0.5f, 0.03f, 0.2f}).Paint(kWarning), {0, 0, -0.34f}, {0, 0, turn});
        return body.Share();
    }();
    AddGrenade<MortarBomb, 2.5f>(object, mesh, 0.5f).pathHeightMod = 0.9f;
}

// A glowing lump that is black where it has cooled.
Mesh Coal(float size) {
    Mesh lump = shapes::Sphere(size, 7, 5).Paint(Color::Hex(0xff6a1f));
    for (const Vec3 side : {Vec3{0.5f, 0.5f, 0.2f}, Vec3{-0.5f, 0.3f, 0.4f}, Vec3{0.1f, 0.4f, -0.6f}})
        lump.Add(shapes::Sphere(size * 0.55f, 6, 4).Paint(Color::Hex(0x2a2326)), side * size);
    return lump;
}

void BuildHotCoal(SceneObject& object) {
    static const auto mesh = Coal(0.3f).Share();
    AddGrenade<GrenadeBase, 2.4f>(object, mesh, 1.2f).pathHeightMod = 0.45f;
}

void BuildEmber(SceneObject& object) {
    static const auto mesh = Coal(0.17f).Share();
    AddGrenade<GrenadeBase, 1.5f>(object, mesh, 0.9f).pathHeightMod = 0.35f;
}

}  // namespace

const Template kEnemyGrenade{"Enemy grenade", BuildGrenade};
const Template kSmallBomb{"Small bomb", BuildSmallBomb};
const Template kBossGrenade{"Boss grenade", BuildBossGrenade};
const Template kMortarBomb{"Mortar bomb", BuildMortarBomb};
const Template kHotCoal{"Hot coal", BuildHotCoal};
const Template kEmber{"Ember", BuildEmber};

}  // namespace game
