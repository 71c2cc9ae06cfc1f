#include "game/core/types/hero_type.h"
#include "game/weapons/attack/melee_elements.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/visuals/dual_visuals.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

// Two blades that the hero carries on his back until an enemy comes near; then he strikes three times
// quickly.
namespace game {
namespace {

std::shared_ptr<Mesh> ShadowBladesModel() {
    static const auto mesh = shapes_of::Sword({.grip = Color::Hex(0x16121f),
                                               .guard = Color::Hex(0x16121f),
                                               .blade = Color::Hex(0xffd9e2),
                                               .edge = Color::Hex(0xe8305a),
                                               .length = 0.7f,
                                               .width = 0.12f})
                                 .Share();
    return mesh;
}

void AddBlade(SceneObject& weapon, WeaponHandling handling) {
    AddModel(weapon, ShadowBladesModel());
    AddVisual(weapon, std::move(handling));
}

const Template kLeftBlade{"left blade",
                          [](SceneObject& weapon) { AddBlade(weapon, {.hand = BodyPart::HandL}); }};
// The blades on the back, crossed behind the shoulders.
const Template kLeftBack{
    "left blade on the back", [](SceneObject& weapon) {
        AddBlade(weapon, {.hand = BodyPart::ShoulderL, .place = {0.02f, 0.16f, -0.2f}, .turn = {0, 0, 145}});
    }};
const Template kRightBack{
    "right blade on the back", [](SceneObject& weapon) {
        AddBlade(weapon,
                 {.hand = BodyPart::ShoulderR, .place = {-0.02f, 0.16f, -0.23f}, .turn = {0, 0, -145}});
    }};

void BuildShadowBlades(SceneObject& weapon) {
    AddModel(weapon, ShadowBladesModel());
    auto strike = std::make_shared<WeaponMeleeAttackElement>();
    strike->hitImpulse = 4;
    strike->splashDistance = 1.8f;
    strike->splashAngle = 90;
    AddGameplay(weapon, {.reach = 1.9f, .delay = 0.08f}, std::move(strike),
                [](WeaponGameplayController& gameplay) {
                    auto rhythm = std::make_unique<WeaponReloaderTwoKatanas>();
                    rhythm->cooldownFast = 0.22f;
                    rhythm->cooldownSlow = 0.5f;
                    gameplay.reloader = std::move(rhythm);
                    gameplay.attacker.canSlice = true;
                });
    AddVisual<WeaponVisualKatanas>(weapon,
                                   {.style = HitStyle::Slash,
                                    .eitherOfTwo = true,
                                    .soundOfOrder = AudioPlace::TwoKatanas_Blink,
                                    .trace = &kSlashTrace},
                                   [](WeaponVisualKatanas& visual) {
                                       visual.twinPrefab = &kLeftBlade;
                                       visual.leftBackWeaponPrefab = &kLeftBack;
                                       visual.rightBackWeaponPrefab = &kRightBack;
                                   });
}

}  // namespace

namespace weapons {
WeaponKind ShadowBlades() {
    return {.id = "weapon_shadowblades",
            .name = "SHADOW BLADES",
            .description = "THREE QUICK STRIKES",
            .hero = HeroType::outfit_shadow,
            .isDefault = true,
            .model = ShadowBladesModel,
            .build = BuildShadowBlades,
            .upgrades = {{.id = "upgrade_shadowblades",
                          .name = "SHADOW DANCE",
                          .description = "FIVE QUICK STRIKES",
                          .price = 400,
                          .modifications = {modifications::Stats({{WeaponModifyType::MaxTargets, 5}})}}}};
}
}  // namespace weapons

}  // namespace game
