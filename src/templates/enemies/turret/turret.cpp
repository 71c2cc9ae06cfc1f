#include "game/enemies/turret/turret.h"

#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/enemies/brain/area_targeting.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/turret/turret_modules.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/core/models.h"
#include "templates/enemies/parts/walker.h"
#include "templates/enemies/turret/turret.h"

namespace game {
namespace {
constexpr Color kArmor = Color::Hex(0xe8ecf5), kSteel = Color::Hex(0x3f4a66), kRed = Color::Hex(0xff3b2f);
constexpr float kHeight = 0.75f;  // metres from the floor up to the barrels
constexpr float kAside = 0.17f;   // metres from the middle to each barrel

SceneObject& AddShown(SceneObject& parent, const char* name, const std::shared_ptr<Mesh>& mesh,
                      const std::shared_ptr<Material>& material = SurfacePaint()) {
    SceneObject& object = parent.AddChild(name);
    AddModel(object, mesh, material);
    return object;
}

TurrelShootingModule::Barrel AddBarrel(SceneObject& gun, float side) {
    static const auto mesh =
        shapes::Cylinder(0.06f, 0.6f, 10, 0.01f).Paint(kSteel).Rotate({90, 0, 0}).Share();
    SceneObject& barrel = AddShown(gun, "Barrel", mesh);
    barrel.SetLocalPosition({side * kAside, 0, 0.45f});
    SceneObject& muzzle = barrel.AddChild("Muzzle");
    muzzle.SetLocalPosition({0, 0, 0.32f});
    return {&barrel, AddMuzzleFlash(muzzle), AddTrace(muzzle)};
}

void Build(SceneObject& object) {
    static const auto foot =
        shapes::Cone(0.42f, 0.26f, 0.5f, 8, 0.03f).Paint(kSteel).Move({0, 0.25f, 0}).Share();
    static const auto head = parts::Block({0.55f, 0.36f, 0.6f}, 0.1f, kArmor, {0.8f, 0.8f}).Share();
    static const auto eye = shapes::Sphere(0.1f, 10, 8).Share();
    object.SetLayer(layers::kDefault);
    object.AddComponent<CapsuleCollider>([](CapsuleCollider& capsule) {
        capsule.SetRadius(0.4f);
        capsule.SetHeight(1.2f);
        capsule.SetCenter({0, 0.6f, 0});
    });
    AddShown(object, "Foot", foot);
    SceneObject& gun = object.AddChild("Gun");
    gun.SetLocalPosition({0, kHeight, 0});
    SceneObject& shell = AddShown(gun, "Head", head);
    SceneObject& light = AddShown(gun, "Eye", eye, std::make_shared<Material>("unlit_transparent", kRed));
    light.SetLocalPosition({0, 0.12f, 0.26f});
    FieldOfView& sight = AddSight(object);
    sight.renderer->SetSharedMaterial(SightPaint(kWhite));

    object.AddComponent<RadiusTargeting>();
    object.AddComponent<TurrelPatrolModule>();
    object.AddComponent<TurrelAimModule>();
    object.AddComponent<TurrelShootingModule>([&](TurrelShootingModule& shooting) {
        shooting.left = AddBarrel(gun, -1);
        shooting.right = AddBarrel(gun, 1);
    });
    object.AddComponent<TurrelFSM>([&](TurrelFSM& turret) {
        static const auto dark = std::make_shared<Material>("surface", Color::Hex(0x6a7080));
        turret.id = "turret";
        turret.turrelObject = &gun;
        turret.visionCircle = &sight;
        turret.turrelRenderersWithoutGlow = {shell.GetComponent<MeshRenderer>()};
        turret.glow = light.GetComponent<MeshRenderer>();
        turret.powerOnMaterial = SurfacePaint();
        turret.powerOffMaterial = dark;
        turret.calmColor = kCalmSight;
        turret.agroColor = kAngrySight;
    });
}

}  // namespace

const EnemyKind kTurret{{"turret", &Build}, "turret"};

}  // namespace game
