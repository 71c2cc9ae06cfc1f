#include "game/core/types/hero_type.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// The bombs of the enemy "demolition man", for the hero.
namespace game {
namespace {

void BuildDemolition(SceneObject& weapon) {
    static const auto blast = modifications::Explodes(2.4f);
    AddThrower(weapon, kArcingGrenade, {.reach = 5.5f, .delay = 0.28f, .cooldown = 0.55f}, AudioPlace::Throw,
               Carries(blast));
}

}  // namespace

namespace weapons {
WeaponKind Demolition() {
    return {.id = "weapon_demolition_blackgoo",
            .name = "GRENADES",
            .description = "EVERY HIT IS A BLAST",
            .hero = HeroType::outfit_blackgoo,
            .price = 400,
            .model = [] { return ModelOf(kArcingGrenade); },
            .build = BuildDemolition,
            .upgrades = {{.id = "upgrade_demolition",
                          .name = "NAILS",
                          .description = "THE BLAST SENDS NAILS",
                          .price = 400,
                          .modifications = {modifications::Shards(6, true)}}}};
}
}  // namespace weapons

}  // namespace game
