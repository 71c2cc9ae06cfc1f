#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "game/weapons/attack/melee_elements.h"
#include "game/weapons/visuals/dual_visuals.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"

// Claws on both hands, with short, quick strikes.
namespace game {
namespace {

std::shared_ptr<Mesh> ClawsModel() {
    static const auto mesh = [] {
        Mesh claws = parts::Ball(0.16f, Color::Hex(0x9ccb6b));
        for (int i = -1; i <= 1; ++i)
            claws.Add(shapes::Cone(0.035f, 0, 0.3f, 5).Paint(Color::Hex(0xfff2c9)),
                      {static_cast<float>(i) * 0.06f, 0.02f, 0.2f}, {84, static_cast<float>(i) * 8, 0});
        return claws.Share();
    }();
    return mesh;
}

const Template kLeftClaws{"left claws", [](SceneObject& weapon) {
                              AddModel(weapon, ClawsModel());
                              AddVisual(weapon, {.hand = BodyPart::HandL});
                          }};

void BuildClaws(SceneObject& weapon) {
    static const auto plague = modifications::Zombifies();
    AddModel(weapon, ClawsModel());
    auto scratch = std::make_shared<WeaponMeleeAttackElement>();
    scratch->hitImpulse = 3;
    scratch->splashDistance = 1.8f;
    scratch->splashAngle = 90;
    AddGameplay(weapon, {.reach = 1.6f, .delay = 0.13f, .cooldown = 0.3f}, std::move(scratch),
                Carries(plague));
    AddVisual<WeaponVisualDuals>(weapon,
                                 {.style = HitStyle::PunchRight,
                                  .eitherOfTwo = true,
                                  .shake = ShakeType::Weak,
                                  .soundOfOrder = AudioPlace::ClawAttack,
                                  .trace = &kSlashTrace},
                                 [](WeaponVisualDuals& visual) {
                                     visual.twinPrefab = &kLeftClaws;
                                     // In menus without the turn of a blade, like the other claws.
                                     visual.parts.shownTurn = {};
                                 });
}

}  // namespace

namespace weapons {
WeaponKind Claws() {
    return {.id = "weapon_claws",
            .name = "CLAWS",
            .description = "THE DEAD GET UP AND HELP",
            .hero = HeroType::outfit_zombie,
            .isDefault = true,
            .model = ClawsModel,
            .build = BuildClaws,
            .upgrades = {{.id = "upgrade_claws",
                          .name = "PLAGUE",
                          .description = "THE RISEN LAST LONGER",
                          .price = 400,
                          .modifications = {modifications::Zombifies(true)}}}};
}
}  // namespace weapons

}  // namespace game
