#include "game/core/types/hero_type.h"
#include "game/weapons/attack/reloaders.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// A boomerang. The hero's hand is empty until it has come back.
namespace game {
namespace {

void BuildDuskWing(SceneObject& weapon) {
    AddThrower(weapon, kBoomerang, {.reach = 5.2f, .delay = 0.26f}, AudioPlace::Throw,
               [](WeaponGameplayController& gameplay) {
                   gameplay.reloader = std::make_unique<WeaponReloaderBoomerang>();
               });
    weapon.GetComponent<WeaponVisual>()->parts.shownTurn = {0, -90, 90};
}

}  // namespace

namespace weapons {
WeaponKind DuskWing() {
    return {.id = "weapon_duskwing",
            .name = "DUSK WING",
            .description = "ALWAYS COMES BACK",
            .hero = HeroType::outfit_duskcape,
            .isDefault = true,
            .model = [] { return ModelOf(kBoomerang); },
            .build = BuildDuskWing,
            .upgrades = {
                {.id = "upgrade_duskwing",
                 .name = "SPRING EDGE",
                 .description = "BOUNCES OFF 3 MORE WALLS",
                 .price = 400,
                 .modifications = {modifications::Stats({{ProjectileModifyType::BoomerangBouncesN, 3}})}}}};
}
}  // namespace weapons

}  // namespace game
