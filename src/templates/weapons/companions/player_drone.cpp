#include "game/weapons/companions/player_drone.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/weapons/visuals/reach_rings.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/projectiles/flying_parts.h"
#include "templates/weapons/companions/companions.h"
#include "templates/weapons/hero_attack.h"

namespace game {
namespace {
constexpr Color kShell = Color::Hex(0xeef4fb), kDark = Color::Hex(0x2c3552);

std::shared_ptr<Mesh> DroneMesh() {
    Mesh drone = shapes::Sphere(0.2f, 14, 8).Paint(kShell);
    drone.Add(shapes::Sphere(0.09f, 10, 6).Paint(kHeroLight), {0, 0.02f, 0.16f});
    drone.Add(shapes::Cylinder(0.035f, 0.3f, 8).Paint(kDark), {0, -0.14f, 0.14f}, {90, 0, 0});
    for (const Vec2 side : {Vec2(-1, -1), Vec2(1, -1), Vec2(-1, 1), Vec2(1, 1)}) {
        const Vec3 place(side.x * 0.27f, 0.06f, side.y * 0.27f);
        drone.Add(shapes::Box({0.05f, 0.03f, 0.4f}).Paint(kDark), place * 0.5f, {0, side.x * side.y * 45, 0});
        drone.Add(shapes::Torus(0.13f, 0.022f, 14, 5).Paint(kShell), place);
        drone.Add(shapes::Disc(0, 0.11f, 14).Paint(kHeroLight), place);
    }
    return drone.Share();
}

// The light of a shot, which moves forward from the barrel.
ParticleSystem& AddMuzzleLight(SceneObject& model) {
    SceneObject& muzzle = model.AddChild("Muzzle");
    muzzle.SetLocalPosition({0, -0.14f, 0.3f});
    return AddBurst(muzzle, 6, [](ParticleSystem& light) {
        MakeSparks(light, {12, 20}, {0.06f, 0.14f}, 0.14f, {kHeroLight, kCore});
        light.playsWhenEnabled = false;
        light.coneAngle = 6;
    });
}

void BuildDrone(SceneObject& object) {
    static const auto mesh = DroneMesh();
    static const auto glow = std::make_shared<Material>("unlit_transparent", kHeroLight.WithAlpha(0.14f));
    static const auto light = std::make_shared<Material>("unlit_transparent", kHeroLight.WithAlpha(0.45f));
    SceneObject& model = object.AddChild("Model");
    AddModel(model, mesh).countsAsWall = false;

    SceneObject& ring = object.AddChild("Reach");
    ring.AddComponent<MeshRenderer>([](MeshRenderer& renderer) {
        renderer.SetSharedMaterial(light);
        renderer.castsShadows = renderer.receivesShadows = false;
    });
    auto& shape = ring.AddComponent<WeaponRadiusSimple>();
    FieldOfView& below = AddReachLight(ring.AddChild("Light"));
    // Without the usual rim, which would cross that of the hero's range.
    below.renderer->SetSharedMaterial(glow);
    object.AddComponent<PlayerDrone>([&](PlayerDrone& drone) {
        drone.drone = &model;
        drone.radius = &ring.AddComponent<WeaponRadiusDrone>([&](WeaponRadiusDrone& reach) {
            reach.ring = &shape;
            reach.fov = &below;
        });
        drone.psShoot = &AddMuzzleLight(model);
        drone.psHit = &AddHitSparks(object, kHeroLight);
    });
}

}  // namespace

const Template kPlayerDrone{"Drone", BuildDrone};

}  // namespace game
