#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

void BuildFireball(SceneObject& weapon) {
    static const auto effect = modifications::Burns();
    AddThrower(weapon, kFireball, {.reach = 4.5f, .delay = 0.26f, .cooldown = 0.8f},
               AudioPlace::Fireball_Shoot, Carries(effect));
    LeavesBodiesWhole(weapon);
}

}  // namespace

namespace weapons {
WeaponKind Fireball() {
    return {.id = "weapon_fireball",
            .name = "FIREBALL",
            .description = "LEAVES NO BODIES",
            .rarity = 2,
            .price = 450,
            .model = [] { return ModelOf(kFireball); },
            .build = BuildFireball,
            .upgrades = {{.id = "upgrade_fireball",
                          .name = "BACKDRAFT",
                          .description = "EVERY HIT IS A BLAST",
                          .price = 400,
                          .modifications = {modifications::Explodes(2.4f)}}}};
}
}  // namespace weapons

}  // namespace game
