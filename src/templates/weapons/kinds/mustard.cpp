#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_shapes.h"
#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_effects.h"
#include "templates/weapons/weapon_kind.h"

// A bottle that squirts mustard as far as the target.
namespace game {
namespace {
constexpr Color kYellow = Color::Hex(0xffc21f);
constexpr Vec3 kMuzzle{0, 0.08f, 0.42f};

std::shared_ptr<Mesh> MustardModel() {
    static const auto mesh = [] {
        Mesh bottle =
            shapes::Cylinder(0.13f, 0.4f, 14, 0.03f).Paint(kYellow).Rotate({90, 0, 0}).Move({0, 0.08f, 0});
        bottle.Add(shapes::Cone(0.12f, 0.025f, 0.2f, 12).Paint(Color::Hex(0xe8334a)), {0, 0.08f, 0.3f},
                   {90, 0, 0});
        return bottle.Add(shapes::Cylinder(0.135f, 0.12f, 14).Paint(kWhite), {0, 0.08f, 0}, {90, 0, 0})
            .Share();
    }();
    return mesh;
}

void BuildMustard(SceneObject& weapon) {
    AddModel(weapon, MustardModel());
    auto squirt = ShootsRays();
    squirt->hitImpulse = 3;
    AddGameplay(weapon, {.reach = 3.7f, .delay = 0.25f, .cooldown = 0.42f}, std::move(squirt));
    LeavesBodiesWhole(weapon);

    auto stream = std::make_unique<WeaponMustardAttackVisualiser>();
    SceneObject& nozzle = weapon.AddChild("Nozzle");
    nozzle.SetLocalPosition(kMuzzle);
    stream->shootPoint = &nozzle;
    stream->flowEffect = &AddSquirt(nozzle, kYellow);
    stream->hitEffect = &AddSplash(weapon.AddChild("Splash"), kYellow);
    AddVisual(weapon, {.style = HitStyle::ShootPistol,
                       .shake = ShakeType::Weak,
                       .soundOfOrder = AudioPlace::Mustard_Shoot,
                       .points = true,
                       .visualiser = std::move(stream)});
}

}  // namespace

namespace weapons {
WeaponKind Mustard() {
    return {.id = "weapon_mustard",
            .name = "MUSTARD",
            .description = "HOT AT SHORT RANGE",
            .price = 350,
            .model = MustardModel,
            .build = BuildMustard,
            .upgrades = {{.id = "upgrade_mustard",
                          .name = "EXTRA HOT",
                          .description = "BURNS THEM AWAY",
                          .price = 350,
                          .modifications = {modifications::Burns()}}}};
}
}  // namespace weapons

}  // namespace game
