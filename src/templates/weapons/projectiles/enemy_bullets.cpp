#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/weapons/projectiles/bullets.h"
#include "templates/weapons/projectiles/enemy_projectiles.h"
#include "templates/weapons/projectiles/flying_parts.h"

namespace game {
namespace {

// A red drop with a bright heart, which lies on top: that is where the player looks from.
void BuildBullet(SceneObject& object) {
    static const auto drop = [] {
        Mesh mesh = shapes::Capsule(0.15f, 0.44f, 12, 4).Rotate({90, 0, 0}).Paint(kEnemyLight);
        return mesh.Add(shapes::Sphere(0.12f, 10, 6).Paint(kCore), {0, 0.09f, 0.04f}).Share();
    }();
    AddFlightBody(object, 0.15f);
    AddTrail(object, kEnemyLight, 0.24f, 0.16f);
    object.AddComponent<BulletProjectileWithFx>([&](BulletProjectileWithFx& bullet) {
        bullet.immediateDisableRenderers = {&AddModel(object.AddChild("Drop"), drop, GlowingPaint())};
        bullet.hitFx = &AddHitSparks(object, kEnemyLight);
    });
}

void BuildLaser(SceneObject& object) {
    static const auto bolt = [] {
        Mesh mesh = shapes::Capsule(0.09f, 0.95f, 10, 3).Rotate({90, 0, 0}).Paint(Color::Hex(0xff2f6e));
        return mesh.Add(shapes::Capsule(0.06f, 0.8f, 8, 3).Rotate({90, 0, 0}).Paint(kCore), {0, 0.06f, 0})
            .Share();
    }();
    AddFlightBody(object, 0.12f);
    object.AddComponent<LaserProjectile>([&](LaserProjectile& laser) {
        SceneObject& visual = object.AddChild("Bolt");
        AddModel(visual, bolt, GlowingPaint());
        laser.visual = &visual;
        laser.projectileHitEffect = &AddHitSparks(object, Color::Hex(0xff2f6e));
    });
}

}  // namespace

const Template kEnemyBullet{"Enemy bullet", BuildBullet};
const Template kEnemyLaser{"Enemy laser", BuildLaser};

}  // namespace game
