#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

void BuildFrostball(SceneObject& weapon) {
    static const auto effect = modifications::Frost();
    AddThrower(weapon, kFrostball, {.reach = 4.5f, .delay = 0.26f, .cooldown = 0.65f},
               AudioPlace::Frostball_Shoot, Carries(effect));
    LeavesBodiesWhole(weapon);
}

}  // namespace

namespace weapons {
WeaponKind Frostball() {
    return {
        .id = "weapon_frostball",
        .name = "FROSTBALL",
        .description = "FREEZES, THEN SHATTERS",
        .rarity = 2,
        .price = 450,
        .model = [] { return ModelOf(kFrostball); },
        .build = BuildFrostball,
        .upgrades = {{.id = "upgrade_frostball",
                      .name = "DEEP WINTER",
                      .description = "READY SOONER",
                      .price = 400,
                      .modifications = {modifications::Stats({{WeaponModifyType::AttackCooldown, 0.4f}})}}}};
}
}  // namespace weapons

}  // namespace game
