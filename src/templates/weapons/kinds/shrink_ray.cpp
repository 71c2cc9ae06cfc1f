#include "engine/render/mesh_shapes.h"
#include "game/weapons/attack/ranged_element.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// Shrinks enemies, so that the hero can crush them under his foot. Those who are too tough are only hurt.
namespace game {
namespace {
using parts::Block;

std::shared_ptr<Mesh> ShrinkRayModel() {
    static const auto mesh = [] {
        constexpr Color kCase = Color::Hex(0xf4f1e8), kLight = Color::Hex(0xb45cff);
        Mesh gun = Block({0.07f, 0.18f, 0.09f}, 0.02f, Color::Hex(0x3a3046));
        gun.Add(shapes::Cone(0.13f, 0.05f, 0.3f, 12, 0.01f).Paint(kCase), {0, 0.1f, 0.12f}, {90, 0, 0});
        for (int i = 0; i < 3; ++i)
            gun.Add(shapes::Torus(0.12f - 0.025f * static_cast<float>(i), 0.03f, 14, 6).Paint(kLight),
                    {0, 0.1f, 0.06f + 0.09f * static_cast<float>(i)}, {90, 0, 0});
        return gun.Add(parts::Ball(0.11f, kLight), {0, 0.1f, 0.31f}).Share();
    }();
    return mesh;
}

void BuildShrinkRay(SceneObject& weapon) {
    static const auto shrinking = modifications::Shrinks();
    AddModel(weapon, ShrinkRayModel());
    AddGameplay(weapon, {.reach = 4.5f, .delay = 0.15f, .cooldown = 0.55f}, Launches(kShrinkRay),
                Carries(shrinking));
    LeavesBodiesWhole(weapon);
    AddVisual(weapon, Gun(weapon, {0, 0.1f, 0.36f}, HitStyle::ShootPistol, AudioPlace::Shoot_laser));
}

}  // namespace

namespace weapons {
WeaponKind ShrinkRay() {
    return {
        .id = "weapon_shrinkray",
        .name = "SHRINK RAY",
        .description = "MAKES THEM TINY",
        .rarity = 3,
        .price = 700,
        .model = ShrinkRayModel,
        .build = BuildShrinkRay,
        .upgrades = {{.id = "upgrade_shrinkray",
                      .name = "BIG BATTERY",
                      .description = "READY SOONER",
                      .price = 450,
                      .modifications = {modifications::Stats({{WeaponModifyType::AttackCooldown, 0.2f}})}}}};
}
}  // namespace weapons

}  // namespace game
