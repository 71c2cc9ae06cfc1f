#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "game/weapons/attack/ranged_element.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// An enemy whom this weapon hits fights for the hero for a while, and then dies. Bosses, zombies and the
// golden guard are only hurt.
namespace game {
namespace {
using parts::Block;

std::shared_ptr<Mesh> MindRemoteModel() {
    static const auto mesh = [] {
        constexpr Color kCase = Color::Hex(0x141a28), kScreen = Color::Hex(0x4dffb0);
        Mesh remote = Block({0.2f, 0.08f, 0.34f}, 0.02f, kCase).Move({0, 0.06f, 0.08f});
        remote.Add(Block({0.15f, 0.02f, 0.18f}, 0.006f, kScreen), {0, 0.105f, 0.06f});
        remote.Add(shapes::Cylinder(0.015f, 0.2f, 6).Paint(kScreen), {0.07f, 0.1f, 0.3f}, {60, 0, 0});
        return remote.Add(parts::Ball(0.07f, kScreen), {0.07f, 0.15f, 0.39f}).Share();
    }();
    return mesh;
}

void BuildMindRemote(SceneObject& weapon) {
    static const auto charm = modifications::Charms();
    AddModel(weapon, MindRemoteModel());
    AddGameplay(weapon, {.reach = 4.5f, .delay = 0.15f, .cooldown = 1.1f}, Launches(kMindDart),
                Carries(charm));
    AddVisual(weapon, Gun(weapon, {0.07f, 0.15f, 0.42f}, HitStyle::ShootPistol, AudioPlace::MP5_Electrify));
}

}  // namespace

namespace weapons {
WeaponKind MindRemote() {
    return {.id = "weapon_mindremote",
            .name = "MIND REMOTE",
            .description = "MAKES FRIENDS FOR A WHILE",
            .hero = HeroType::outfit_hacker,
            .isDefault = true,
            .model = MindRemoteModel,
            .build = BuildMindRemote,
            .upgrades = {{.id = "upgrade_mindremote",
                          .name = "PREMIUM ACCOUNT",
                          .description = "FRIENDS ARE FASTER",
                          .price = 450,
                          .modifications = {modifications::Charms(true)}}}};
}
}  // namespace weapons

}  // namespace game
