#include "engine/render/mesh_shapes.h"
#include "game/weapons/player_projectiles/arcing_projectile.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/weapons/player_projectiles/player_projectile_parts.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

// Bullets, bombs and other projectiles that disappear where they hit.
namespace game {
namespace {
constexpr Color kFlame = Color::Hex(0xffb52e), kIce = Color::Hex(0x8fe6ff), kPoison = Color::Hex(0x7dff4d);
constexpr Color kMind = Color::Hex(0xff7ad9), kShrink = Color::Hex(0xc58bff), kSpark = Color::Hex(0x8fb4ff);
constexpr Color kShellSteel = Color::Hex(0x3d4866);

template <typename Kind = PlayerProjectile>
Kind& AddCharge(SceneObject& object, const HeroShotLook& look, float speed, float damage = 1) {
    Kind& shot = AddHeroShot<Kind>(object, look, speed, damage);
    shot.stayInWalls = false;
    return shot;
}

// The trail of flames, smoke or frost behind a projectile.
void AddTail(PlayerProjectile& shot, Color color, float size) {
    shot.constantEffect = &AddStream(shot.Object().AddChild("Tail"), 45, [=](ParticleSystem& puffs) {
        MakeClouds(puffs, {size * 0.6f, size}, {0.2f, 0.4f},
                   {color.WithAlpha(0.8f), Lerp(color, kWhite, 0.5f).WithAlpha(0.8f)});
        puffs.shape = ParticleSystem::Shape::Sphere;
        puffs.radius = 0.08f;
        puffs.startSpeed = {0, 0.5f};
        puffs.sizeOverLife = Curve::Smooth({{0, 1}, {1, 0.2f}});
    });
}

// --- projectiles that fly straight

template <Color const& Light, int Damage>
void BuildBullet(SceneObject& object) {
    static const auto drop = DropOfLight(Light, 0.09f, 0.6f);
    AddCharge(object, {.mesh = drop, .glows = true, .light = Light, .trailWidth = 0.14f, .radius = 0.14f}, 26,
              Damage);
}

void BuildRocket(SceneObject& object) {
    static const auto mesh = [] {
        Mesh rocket = shapes::Capsule(0.11f, 0.55f, 12, 4).Rotate({90, 0, 0}).Paint(kShellSteel);
        rocket.Add(shapes::Cone(0.11f, 0.02f, 0.2f, 12).Paint(kHeroLight), {0, 0, 0.3f}, {90, 0, 0});
        for (const float turn : {45.0f, 135.0f})
            rocket.Add(shapes::Box({0.42f, 0.025f, 0.16f}).Paint(kHeroLight), {0, 0, -0.22f}, {0, 0, turn});
        return rocket.Share();
    }();
    AddTail(AddCharge(object, {.mesh = mesh, .light = kFlame, .radius = 0.18f}, 14), kFlame, 0.4f);
}

// A glowing ball with a trail of the same colour.
template <Color const& Light, int Damage>
void BuildBall(SceneObject& object) {
    static const auto ball = DropOfLight(Light, 0.2f, 0.46f);
    AddTail(AddCharge(object, {.mesh = ball, .glows = true, .light = Light, .trailWidth = 0.34f}, 15, Damage),
            Light, 0.42f);
}

void BuildSnowyBomb(SceneObject& object) {
    static const auto mesh = [] {
        Mesh bomb = shapes::Sphere(0.22f, 12, 8).Flat().Paint(Color::Hex(0xf4fbff));
        for (const Vec3 angles : {Vec3(0), Vec3(90, 0, 0), Vec3(0, 0, 90)})
            bomb.Add(shapes::Torus(0.21f, 0.035f, 14, 5).Paint(kIce), kZero, angles);
        return bomb.Share();
    }();
    PlayerProjectile& bomb = AddCharge(object, {.mesh = mesh, .light = kIce, .trailWidth = 0.26f}, 14, 0);
    bomb.localRotationSpeed = {540, 0, 120};
    AddTail(bomb, kWhite, 0.3f);
}

void BuildFries(SceneObject& object) {
    static const auto mesh = [] {
        Mesh fries;
        for (const float side : {-0.07f, 0.0f, 0.07f})
            fries.Add(shapes::BeveledBox({0.055f, 0.055f, 0.5f}, 0.01f).Paint(Color::Hex(0xffd54a)),
                      {side, 0, side * side * -8}, {0, side * 90, 0});
        return fries.Share();
    }();
    AddCharge(object, {.mesh = mesh, .light = Color::Hex(0xffe27a)}, 17, 0);
}

void BuildShard(SceneObject& object) {
    static const auto mesh = [] {
        Mesh shard = shapes::Cone(0.07f, 0, 0.3f, 5).Paint(kHeroLight).Rotate({90, 0, 0}).Move({0, 0, 0.12f});
        return shard.Add(shapes::Cone(0.07f, 0, 0.12f, 5).Paint(kCore), {0, 0, -0.08f}, {-90, 0, 0}).Share();
    }();
    AddCharge(object, {.mesh = mesh, .glows = true, .trailWidth = 0.1f, .radius = 0.14f}, 15);
}

// --- projectiles that fly in an arc

void BuildPotion(SceneObject& object) {
    static const auto mesh = [] {
        Mesh flask = shapes::Sphere(0.19f, 12, 8).Paint(kPoison);
        flask.Add(shapes::Cylinder(0.07f, 0.18f, 10).Paint(Color::Hex(0xd9ffe8)), {0, 0.22f, 0});
        return flask.Add(shapes::Cylinder(0.08f, 0.07f, 10).Paint(Color::Hex(0xb07a43)), {0, 0.33f, 0})
            .Share();
    }();
    auto& potion = AddCharge<PlayerProjectileWithGravity>(object, {.mesh = mesh, .light = kPoison}, 12, 0);
    potion.localRotationSpeed = {600, 0, 0};
    potion.maxHeight = 1.2f;
}

void BuildArcingGrenade(SceneObject& object) {
    static const auto mesh = [] {
        Mesh grenade = shapes::Sphere(0.2f, 12, 8).Paint(kShellSteel);
        return grenade.Add(shapes::Torus(0.19f, 0.045f, 14, 6).Paint(kHeroLight), kZero).Share();
    }();
    AddCharge<PlayerProjectileWithGravity>(object, {.mesh = mesh}, 10).localRotationSpeed = {480, 0, 90};
}

}  // namespace

const Template kHeroBullet{"Hero bullet", BuildBullet<kHeroLight, 1>};
const Template kShockBullet{"Shock bullet", BuildBullet<kSpark, 0>};
const Template kRocket{"Rocket", BuildRocket};
const Template kFireball{"Fireball", BuildBall<kFlame, 1>};
const Template kFrostball{"Frostball", BuildBall<kIce, 0>};
const Template kMindDart{"Mind dart", BuildBall<kMind, 0>};
const Template kShrinkRay{"Shrink ray", BuildBall<kShrink, 0>};
const Template kSnowyBomb{"Snowy bomb", BuildSnowyBomb};
const Template kFries{"Fries", BuildFries};
const Template kShard{"Shard", BuildShard};
const Template kPotion{"Potion", BuildPotion};
const Template kArcingGrenade{"Arcing grenade", BuildArcingGrenade};

}  // namespace game
