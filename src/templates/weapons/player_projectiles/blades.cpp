#include "engine/render/mesh_shapes.h"
#include "game/weapons/player_projectiles/boomerang.h"
#include "templates/weapons/player_projectiles/player_projectile_parts.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

// Thrown blades, which stick in their target or come back.
namespace game {
namespace {
constexpr Color kSteel = Color::Hex(0xdfeaf5), kGrip = Color::Hex(0x2b3350), kWood = Color::Hex(0xb07a43);
constexpr float kSticksOut = 0.12f;  // metres from the surface that a blade sticks in out to its middle

void BuildKnife(SceneObject& object) {
    static const auto mesh = [] {
        const Vec2 blade[] = {{0, 0.42f}, {0.09f, 0.12f}, {0.04f, 0}, {-0.04f, 0}, {-0.09f, 0.12f}};
        Mesh knife = shapes::Extrude(blade, 0.04f, 0.01f).Paint(kSteel);
        knife.Add(shapes::Cylinder(0.035f, 0.22f, 8).Paint(kGrip), {0, 0.02f, -0.11f}, {90, 0, 0});
        return knife.Add(shapes::Torus(0.05f, 0.02f, 10, 5).Paint(kHeroLight), {0, 0.02f, -0.26f}).Share();
    }();
    PlayerProjectile& knife = AddHeroShot(object, {.mesh = mesh}, 17);
    knife.depthInsideEnemies = knife.depthInsideWalls = 0.35f;
}

void BuildArrow(SceneObject& object) {
    static const auto mesh = [] {
        Mesh arrow = shapes::Cylinder(0.025f, 0.8f, 6).Rotate({90, 0, 0}).Paint(kWood);
        arrow.Add(shapes::Cone(0.07f, 0, 0.18f, 6).Paint(kSteel), {0, 0, 0.47f}, {90, 0, 0});
        for (const float turn : {0.0f, 90.0f})
            arrow.Add(shapes::Box({0.16f, 0.015f, 0.2f}).Paint(kHeroLight), {0, 0, -0.34f}, {0, 0, turn});
        return arrow.Share();
    }();
    PlayerProjectile& arrow = AddHeroShot(object, {.mesh = mesh, .trailWidth = 0.1f}, 22);
    arrow.depthInsideEnemies = arrow.depthInsideWalls = 0.45f;
}

void BuildShuriken(SceneObject& object) {
    static const auto mesh = [] {
        std::vector<Vec2> star;
        for (int i = 0; i < 8; ++i) {
            const float angle = Radians(45.0f * static_cast<float>(i)), out = i % 2 ? 0.09f : 0.3f;
            star.emplace_back(std::sin(angle) * out, std::cos(angle) * out);
        }
        Mesh blade = shapes::Extrude(star, 0.05f, 0.015f).Paint(kSteel);
        return blade.Add(shapes::Cylinder(0.06f, 0.07f, 10).Paint(kHeroLight), {0, 0.025f, 0}).Share();
    }();
    PlayerProjectile& star = AddHeroShot(object, {.mesh = mesh, .trailWidth = 0.22f}, 17);
    star.localRotationSpeed = {0, 1440, 0};
    star.bouncesN = 2;
    star.bounceDistance = 6;
    star.depthInsideEnemies = star.depthInsideWalls = kSticksOut;
}

// PlayerProjectileBoomerang rolls by 90 degrees in flight, so the mesh is built upright and then flies flat.
std::shared_ptr<Mesh> BoomerangMesh() {
    Mesh wings;
    for (const float side : {-1.0f, 1.0f})
        wings.Add(shapes::RoundedBox({0.15f, 0.06f, 0.5f}, 0.03f).Paint(kHeroLight),
                  {side * 0.15f, 0, -0.13f}, {0, side * -40, 0});
    wings.Add(shapes::RoundedBox({0.16f, 0.08f, 0.16f}, 0.03f).Paint(kCore), {0, 0, 0.06f});
    return wings.Rotate({0, 0, 90}).Share();
}

template <typename Kind>
void BuildBoomerang(SceneObject& object) {
    static const auto mesh = BoomerangMesh();
    Kind& boomerang = AddHeroShot<Kind>(object, {.mesh = mesh, .trailWidth = 0.3f, .radius = 0.3f}, 17);
    boomerang.piercingThroughEnemies = true;
    boomerang.bulletLifetime = 10000;  // practically for ever, since the hero catches it
}

void BuildChainHook(SceneObject& object) {
    static const auto mesh = [] {
        Mesh hook = shapes::Cone(0.09f, 0, 0.3f, 8).Paint(kSteel).Rotate({90, 0, 0}).Move({0, 0, 0.15f});
        for (const float side : {-1.0f, 1.0f})
            hook.Add(shapes::Cone(0.05f, 0, 0.26f, 6).Paint(Color::Hex(0xff8a1f)), {side * 0.14f, 0, 0.02f},
                     {-90, side * 35, 0});
        return hook.Share();
    }();
    PlayerProjectile& hook = AddHeroShot(object, {.mesh = mesh, .light = Color::Hex(0xffc44d)}, 20, 0);
    hook.depthInsideEnemies = kSticksOut;
}

}  // namespace

const Template kKnife{"Knife", BuildKnife};
const Template kArrow{"Arrow", BuildArrow};
const Template kShuriken{"Shuriken", BuildShuriken};
const Template kBoomerang{"Boomerang", BuildBoomerang<PlayerProjectileBoomerang>};
const Template kSurvivalBoomerang{"Survival boomerang", BuildBoomerang<SurvivalProjectileBoomerang>};
const Template kChainHook{"Chain hook", BuildChainHook};

}  // namespace game
