#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

void BuildShuriken(SceneObject& weapon) {
    AddThrower(weapon, kShuriken, {.reach = 4.5f, .delay = 0.24f, .cooldown = 1.05f},
               AudioPlace::Shoot_Kunai);
}

}  // namespace

namespace weapons {
WeaponKind Shuriken() {
    return {.id = "weapon_shuriken",
            .name = "SHURIKEN",
            .description = "JUMPS TO TWO MORE",
            .rarity = 2,
            .price = 500,
            .model = [] { return ModelOf(kShuriken); },
            .build = BuildShuriken,
            .upgrades = {{.id = "upgrade_shuriken",
                          .name = "HUNGRY STAR",
                          .description = "JUMPS TO FIVE MORE",
                          .price = 400,
                          .modifications = {modifications::Stats({{ProjectileModifyType::BouncesN, 5}})}}}};
}
}  // namespace weapons

}  // namespace game
