#include "game/core/types/hero_type.h"
#include "game/weapons/attack/sequencers.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// The hero throws three fries in a fan, the middle one at his target.
namespace game {
namespace {

void BuildFries(SceneObject& weapon) {
    static const auto fattening = modifications::Fattens();
    AddThrower(weapon, kFries, {.reach = 3.8f, .delay = 0.26f, .cooldown = 1.3f}, AudioPlace::Throw,
               [](WeaponGameplayController& gameplay) {
                   auto handful = std::make_unique<WeaponMultipleAttackSequencer>();
                   handful->bulletsPerShot = 3;
                   handful->shotSpreadAngle = 36;
                   gameplay.attacker.attackSequencer = std::move(handful);
                   gameplay.upgrader->intrinsicMods = {fattening.get()};
               });
}

}  // namespace

namespace weapons {
WeaponKind Fries() {
    return {.id = "weapon_fries",
            .name = "HOT FRIES",
            .description = "THEY SWELL AND BURST",
            .hero = HeroType::outfit_crispy,
            .isDefault = true,
            .model = [] { return ModelOf(kFries); },
            .build = BuildFries,
            .upgrades = {{.id = "upgrade_fries",
                          .name = "EXTRA SAUCE",
                          .description = "THE BURST REACHES FURTHER",
                          .price = 400,
                          .modifications = {modifications::Fattens(true)}}}};
}
}  // namespace weapons

}  // namespace game
