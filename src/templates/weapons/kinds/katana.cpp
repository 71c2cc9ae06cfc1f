#include "game/weapons/attack/melee_elements.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

namespace game {
namespace {

std::shared_ptr<Mesh> KatanaModel() {
    static const auto mesh = shapes_of::Sword({.length = 0.85f, .bend = 14}).Share();
    return mesh;
}

void BuildKatana(SceneObject& weapon) {
    AddModel(weapon, KatanaModel());
    auto strike = std::make_shared<WeaponMeleeAttackElement>();
    strike->splashDistance = 2.4f;
    AddGameplay(weapon, {.reach = 1.7f, .delay = 0.17f, .cooldown = 0.7f}, std::move(strike),
                [](WeaponGameplayController& gameplay) { gameplay.attacker.canSlice = true; });
    AddVisual(weapon, {.style = HitStyle::Slash,
                       .eitherOfTwo = true,
                       .soundOfOrder = AudioPlace::Strike_Sword,
                       .trace = &kSlashTrace});
}

}  // namespace

namespace weapons {
WeaponKind Katana() {
    return {
        .id = "weapon_katana",
        .name = "KATANA",
        .description = "CUTS ALL IN ITS WAY",
        .hero = kFirstHero,
        .isDefault = true,
        .model = KatanaModel,
        .build = BuildKatana,
        .upgrades = {{.id = "upgrade_katana",
                      .name = "WHETSTONE",
                      .description = "FASTER AND FURTHER",
                      .price = 350,
                      .modifications = {modifications::Stats({{WeaponModifyType::AttackCooldown, 0.4f},
                                                              {WeaponModifyType::ShootDistance, 2.3f}})}}}};
}
}  // namespace weapons

}  // namespace game
