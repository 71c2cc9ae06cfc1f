#include "game/weapons/attack/teleport_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

namespace game {
namespace {

std::shared_ptr<Mesh> BlinkDaggerModel() {
    static const auto mesh = shapes_of::Sword({.guard = Color::Hex(0x8f74dd),
                                               .blade = Color::Hex(0xd8c9ff),
                                               .edge = Color::Hex(0x8a4dff),
                                               .length = 0.5f,
                                               .width = 0.17f,
                                               .bend = -30})
                                 .Share();
    return mesh;
}

void BuildBlinkDagger(SceneObject& weapon) {
    AddModel(weapon, BlinkDaggerModel());
    auto stab = std::make_shared<WeaponTeleportAttackElement>();
    stab->damage = 2;
    AddGameplay(weapon, {.reach = 4.6f, .delay = 0.12f, .cooldown = 0.25f}, std::move(stab));
    AddVisual(weapon,
              {.style = HitStyle::Stab, .soundOfOrder = AudioPlace::TwoKatanas_Blink, .trace = &kSlashTrace});
}

}  // namespace

namespace weapons {
WeaponKind BlinkDagger() {
    return {
        .id = "weapon_blinkdagger",
        .name = "BLINK DAGGER",
        .description = "THERE BEFORE THEY LOOK",
        .rarity = 3,
        .price = 800,
        .model = BlinkDaggerModel,
        .build = BuildBlinkDagger,
        .upgrades = {{.id = "upgrade_blinkdagger",
                      .name = "AFTERIMAGE",
                      .description = "FURTHER, AND AGAIN AT ONCE",
                      .price = 500,
                      .modifications = {modifications::Stats({{WeaponModifyType::AttackCooldown, 0.1f},
                                                              {WeaponModifyType::ShootDistance, 5.8f}})}}}};
}
}  // namespace weapons

}  // namespace game
