#include "game/weapons/attack/sequencers.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

void BuildKnives(SceneObject& weapon) {
    AddThrower(weapon, kKnife, {.reach = 4.5f, .delay = 0.24f, .cooldown = 0.75f}, AudioPlace::Shoot_Kunai,
               [](WeaponGameplayController& gameplay) {
                   gameplay.attacker.attackSequencer = std::make_unique<WeaponMultipleAttackSequencer>();
               });
}

}  // namespace

namespace weapons {
WeaponKind Knives() {
    return {.id = "weapon_knives",
            .name = "KNIVES",
            .description = "QUICK AND SHARP",
            .price = 350,
            .model = [] { return ModelOf(kKnife); },
            .build = BuildKnives,
            .upgrades = {
                {.id = "upgrade_knives",
                 .name = "JUGGLER",
                 .description = "THREE AT A TIME",
                 .price = 400,
                 .modifications = {modifications::Stats({{WeaponModifyType::BulletsPerShot, 3},
                                                         {WeaponModifyType::BulletsSpreadAngle, 36.0f}})}},
                {.id = "upgrade_knives_panic",
                 .name = "TICKING KNIVES",
                 .description = "THEY PANIC AND EXPLODE",
                 .price = 450,
                 .modifications = {modifications::PanicBomb()}}}};
}
}  // namespace weapons

}  // namespace game
