#include "game/weapons/attack/melee_elements.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

// A sword as long as the hero is tall. Its blow takes long, and hits all enemies near him, except those right
// behind him.
namespace game {
namespace {

std::shared_ptr<Mesh> QuannKatanaModel() {
    static const auto mesh = shapes_of::Sword({.grip = Color::Hex(0x7a1c2b),
                                               .guard = Color::Hex(0xffd23f),
                                               .edge = Color::Hex(0xe8481e),
                                               .length = 1.25f,
                                               .width = 0.18f,
                                               .bend = 18})
                                 .Share();
    return mesh;
}

void BuildQuannKatana(SceneObject& weapon) {
    AddModel(weapon, QuannKatanaModel());
    auto strike = std::make_shared<WeaponSplashMeleeAttackElement>();
    strike->hitImpulse = 7;
    strike->wideConeAngle = 300;
    strike->wideDistance = 2.6f;
    strike->sweep = &kSweepTrace;
    AddGameplay(weapon, {.reach = 2.1f, .delay = 0.3f, .cooldown = 0.5f}, std::move(strike),
                [](WeaponGameplayController& gameplay) { gameplay.attacker.canSlice = true; });
    AddVisual(weapon,
              {.style = HitStyle::Smash, .soundOfHit = AudioPlace::Strike_Sword, .trace = &kSlashTrace});
}

}  // namespace

namespace weapons {
WeaponKind QuannKatana() {
    return {
        .id = "weapon_quannkatana",
        .name = "LONG KATANA",
        .description = "STRIKES LEFT AND RIGHT",
        .rarity = 2,
        .price = 550,
        .model = QuannKatanaModel,
        .build = BuildQuannKatana,
        .upgrades = {{.id = "upgrade_quannkatana",
                      .name = "WIND CUT",
                      .description = "STRIKES ALL AROUND",
                      .price = 450,
                      .modifications = {modifications::WideSwing(3.4f, 360),
                                        modifications::Stats({{WeaponModifyType::AttackCooldown, 0.4f}})}}}};
}
}  // namespace weapons

}  // namespace game
