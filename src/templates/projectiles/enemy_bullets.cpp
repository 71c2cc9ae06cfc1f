#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/projectiles/bullets.h"
#include "templates/projectiles/enemy_projectiles.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {

constexpr Color kRobotLight = Color::Hex(0xff8a1f), kTeslaLight = Color::Hex(0xb04dff);

void AddBullet(SceneObject& object, const std::shared_ptr<Mesh>& drop, Color color, float radius) {
    AddFlightBody(object, radius);
    AddTrail(object, color, radius * 1.6f, 0.16f);
    MeshRenderer& shown = AddModel(object.AddChild("Drop"), drop, GlowingPaint());
    shown.countsAsWall = false;
    object.AddComponent<BulletProjectileWithFx>([&](BulletProjectileWithFx& bullet) {
        bullet.immediateDisableRenderers = {&shown};
        bullet.hitFx = &AddHitSparks(object, color);
    });
}

void BuildBullet(SceneObject& object) {
    static const auto drop = DropOfLight(kEnemyLight, 0.15f, 0.44f);
    AddBullet(object, drop, kEnemyLight, 0.15f);
}
void BuildSniperBullet(SceneObject& object) {
    static const auto drop = DropOfLight(kEnemyLight, 0.11f, 1.1f);
    AddBullet(object, drop, kEnemyLight, 0.14f);
}
void BuildRobotBullet(SceneObject& object) {
    static const auto drop = DropOfLight(kRobotLight, 0.19f, 0.5f);
    AddBullet(object, drop, kRobotLight, 0.19f);
}
void BuildTeslaBullet(SceneObject& object) {
    static const auto drop = DropOfLight(kTeslaLight, 0.22f, 0.46f);
    AddBullet(object, drop, kTeslaLight, 0.22f);
}

void BuildLaser(SceneObject& object) {
    constexpr Color kLaserLight = Color::Hex(0xff2f6e);
    static const auto bolt = DropOfLight(kLaserLight, 0.09f, 0.95f);
    AddFlightBody(object, 0.12f);
    object.AddComponent<LaserProjectile>([&](LaserProjectile& laser) {
        SceneObject& visual = object.AddChild("Bolt");
        AddModel(visual, bolt, GlowingPaint()).countsAsWall = false;
        laser.visual = &visual;
        laser.projectileHitEffect = &AddHitSparks(object, kLaserLight);
    });
}

}  // namespace

const Template kEnemyBullet{"Enemy bullet", BuildBullet};
const Template kSniperBullet{"Sniper bullet", BuildSniperBullet};
const Template kRobotBullet{"Robot bullet", BuildRobotBullet};
const Template kTeslaBullet{"Tesla bullet", BuildTeslaBullet};
const Template kEnemyLaser{"Enemy laser", BuildLaser};

}  // namespace game
