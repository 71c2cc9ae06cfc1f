#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

void BuildPotion(SceneObject& weapon) {
    static const auto effect = modifications::Poisons();
    AddThrower(weapon, kPotion, {.reach = 4.5f, .delay = 0.26f, .cooldown = 0.45f}, AudioPlace::Throw,
               Carries(effect));
}

}  // namespace

namespace weapons {
WeaponKind Potion() {
    return {.id = "weapon_potion",
            .name = "STRANGE POTION",
            .description = "SMALL BOTTLE, BIG BELLY",
            .rarity = 2,
            .price = 450,
            .model = [] { return ModelOf(kPotion); },
            .build = BuildPotion,
            .upgrades = {{.id = "upgrade_potion",
                          .name = "CONTAGION",
                          .description = "BURSTING INFECTS OTHERS",
                          .price = 400,
                          .modifications = {modifications::Poisons(true)}}}};
}
}  // namespace weapons

}  // namespace game
