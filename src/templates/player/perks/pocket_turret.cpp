#include "templates/player/perks/pocket_turret.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/player/perks/hacker_turret.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

namespace game {
namespace {
constexpr Color kSteel = Color::Hex(0x8e9bbe), kBlue = Color::Hex(0x2a8cf0), kEye = Color::Hex(0x8ff2ff);

std::shared_ptr<Mesh> TurretMesh() {
    Mesh turret;
    for (int leg = 0; leg < 3; ++leg)
        turret.Add(shapes::Capsule(0.05f, 0.55f, 8, 3).Paint(kSteel),
                   Yaw(120 * static_cast<float>(leg)) * Vec3(0, 0.25f, 0.2f),
                   {-35, 120 * static_cast<float>(leg), 0});
    turret.Add(shapes::Sphere(0.28f, 16, 10).Paint(kBlue), {0, 0.65f, 0});
    turret.Add(shapes::Sphere(0.1f, 12, 8).Paint(kEye), {0, 0.76f, 0.2f});
    turret.Add(shapes::Cylinder(0.07f, 0.4f, 12).Paint(kSteel), {0, 0.62f, 0.38f}, {90, 0, 0});
    return turret.Share();
}
}  // namespace

const Template kPocketTurret{
    "Pocket turret", [](SceneObject& object) {
        static const auto mesh = TurretMesh();
        // Each turret has a material of its own, so that it can fade alone.
        const auto material = std::make_shared<Material>("dissolve");
        object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) { renderer.Set(mesh, material); });
        SceneObject& muzzle = object.AddChild("Muzzle");
        muzzle.SetLocalPosition({0, 0.62f, 0.65f});
        object.AddComponent<HackerTurretAI>([&](HackerTurretAI& turret) {
            turret.turretMaterial = material;
            turret.shootTransform = &muzzle;
            turret.projectilePrefab = &kHeroBullet;
        });
    }};

}  // namespace game
