#include "game/core/types/hero_type.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

void BuildSnowyBomb(SceneObject& weapon) {
    static const auto frost = modifications::IceBomb();
    AddThrower(weapon, kSnowyBomb, {.reach = 4.5f, .delay = 0.26f, .cooldown = 0.7f}, AudioPlace::Snow_Ball,
               Carries(frost));
}

}  // namespace

namespace weapons {
WeaponKind SnowyBomb() {
    return {
        .id = "weapon_snowybomb",
        .name = "SNOW BOMB",
        .description = "FREEZES ALL AROUND IT",
        .hero = HeroType::outfit_snowy,
        .isDefault = true,
        .model = [] { return ModelOf(kSnowyBomb); },
        .build = BuildSnowyBomb,
        .upgrades = {{.id = "upgrade_snowybomb",
                      .name = "BLIZZARD",
                      .description = "READY SOONER",
                      .price = 400,
                      .modifications = {modifications::Stats({{WeaponModifyType::AttackCooldown, 0.45f}})}}}};
}
}  // namespace weapons

}  // namespace game
