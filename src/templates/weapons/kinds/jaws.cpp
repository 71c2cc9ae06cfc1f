#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "game/weapons/attack/eat_element.h"
#include "templates/core/effects/supply_effects.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"

// Jaws in the hero's belly. He swallows the enemies whom they kill, which heals him.
namespace game {
namespace {
using parts::Block;

std::shared_ptr<Mesh> JawsModel() {
    static const auto mesh = [] {
        constexpr Color kGum = Color::Hex(0xd22b42), kTooth = Color::Hex(0xfff6e0);
        Mesh jaws;
        for (const float side : {-1.0f, 1.0f}) {
            jaws.Add(Block({0.42f, 0.08f, 0.14f}, 0.03f, kGum), {0, side * 0.1f, 0.02f});
            for (int i = 0; i < 5; ++i)
                jaws.Add(shapes::Cone(0.045f, 0, 0.12f, 5).Paint(kTooth),
                         {(static_cast<float>(i) - 2) * 0.08f, side * 0.03f, 0.05f},
                         {side > 0 ? 180.0f : 0, 0, 0});
        }
        return jaws.Share();
    }();
    return mesh;
}

void BuildJaws(SceneObject& weapon) {
    AddModel(weapon, JawsModel());
    auto bite = std::make_shared<WeaponEatAttackElement>();
    bite->healEffect = &kHealEffect;
    AddGameplay(weapon, {.reach = 1.6f, .delay = 0.2f, .cooldown = 0.85f}, std::move(bite));
    LeavesBodiesWhole(weapon);
    AddVisual(weapon, {.style = HitStyle::Uppercut,
                       .soundOfHit = AudioPlace::Crispy_Fries_Hit,
                       .hand = BodyPart::Root,
                       .place = {0, 0.12f, 0.2f}});
}

}  // namespace

namespace weapons {
WeaponKind Jaws() {
    return {
        .id = "weapon_jaws",
        .name = "JAWS",
        .description = "EVERY MEAL HEALS",
        .hero = HeroType::outfit_imposter,
        .isDefault = true,
        .model = JawsModel,
        .build = BuildJaws,
        .upgrades = {{.id = "upgrade_jaws",
                      .name = "SECOND FACE",
                      .description = "BITES FASTER",
                      .price = 400,
                      .modifications = {modifications::MasterSkin(),
                                        modifications::Stats({{WeaponModifyType::AttackCooldown, 0.5f}})}}}};
}
}  // namespace weapons

}  // namespace game
