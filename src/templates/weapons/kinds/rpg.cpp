#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// Like the tube of the enemy "mortar", but it shoots rockets straight ahead.
namespace game {
namespace {
constexpr Vec3 kTubeEnd{0, 0.1f, 0.62f};

std::shared_ptr<Mesh> RpgModel() {
    static const auto mesh = [] {
        constexpr Color kGreen = Color::Hex(0x5f7041), kDark = Color::Hex(0x2a2f3a);
        Mesh tube =
            shapes::Cylinder(0.085f, 1, 12, 0.01f).Rotate({90, 0, 0}).Paint(kGreen).Move({0, 0.1f, 0.08f});
        tube.Add(shapes::Cone(0.09f, 0.15f, 0.16f, 12).Paint(kDark), {0, 0.1f, -0.46f}, {-90, 0, 0});
        tube.Add(shapes::RoundedBox({0.06f, 0.18f, 0.08f}, 0.02f).Paint(kDark), {0, -0.02f, 0});
        return tube
            .Add(shapes::Cone(0.12f, 0, 0.24f, 10).Paint(Color::Hex(0xe8481e)), {0, 0.1f, 0.68f}, {90, 0, 0})
            .Share();
    }();
    return mesh;
}

void BuildRpg(SceneObject& weapon) {
    static const auto blast = modifications::Explodes(2);
    AddModel(weapon, RpgModel());
    AddGameplay(weapon, {.reach = 6, .delay = 0.3f, .cooldown = 0.65f}, Launches(kRocket), Carries(blast));
    AddVisual(weapon, Gun(weapon, kTubeEnd, HitStyle::ShootRifle, AudioPlace::RPG_Start));
}

}  // namespace

namespace weapons {
WeaponKind Rpg() {
    return {.id = "weapon_rpg_blackgoo",
            .name = "ROCKET TUBE",
            .description = "HITS A WHOLE GROUP",
            .hero = HeroType::outfit_blackgoo,
            .price = 700,
            .model = RpgModel,
            .build = BuildRpg,
            .upgrades = {{.id = "upgrade_rpg",
                          .name = "SPLINTERS",
                          .description = "THE BLAST SENDS SPLINTERS",
                          .price = 450,
                          .modifications = {modifications::Shards(7)}}}};
}
}  // namespace weapons

}  // namespace game
