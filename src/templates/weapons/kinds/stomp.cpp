#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "game/weapons/attack/jump_element.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_effects.h"
#include "templates/weapons/weapon_kind.h"

// The hero leaps high, and crushes the enemies on whom he lands.
namespace game {
namespace {
using parts::Block;

std::shared_ptr<Mesh> StompModel() {
    static const auto mesh = [] {
        Mesh spring = Block({0.26f, 0.07f, 0.34f}, 0.03f, Color::Hex(0xff8a1f)).Move({0, -0.12f, 0.04f});
        for (int i = 0; i < 3; ++i)
            spring.Add(shapes::Torus(0.09f, 0.035f, 12, 6).Paint(Color::Hex(0xd7e3ef)),
                       {0, -0.06f + 0.06f * static_cast<float>(i), 0});
        return spring.Add(Block({0.22f, 0.06f, 0.22f}, 0.02f, Color::Hex(0x2f6bd8)), {0, 0.14f, 0}).Share();
    }();
    return mesh;
}

void BuildStomp(SceneObject& weapon) {
    AddModel(weapon, StompModel());
    auto leap = std::make_shared<WeaponJumpAttackElement>();
    leap->leap = {.heightMax = 2.6f, .flyTime = 0.45f};
    leap->damageRadius = 1.6f;
    leap->onJumpEffect = &kDustPuff;
    leap->onLandEffect = &kDustRing;
    AddGameplay(weapon, {.reach = 2.8f, .delay = 0.1f, .cooldown = 0.8f}, std::move(leap));
    LeavesBodiesWhole(weapon);
    AddVisual(weapon, {.style = HitStyle::Smash, .soundOfOrder = AudioPlace::Crispy_Jump});
}

}  // namespace

namespace weapons {
WeaponKind Stomp() {
    return {
        .id = "weapon_stomp",
        .name = "SPRING BOOTS",
        .description = "FLATTENS ALL BELOW",
        .hero = HeroType::outfit_yellowpip,
        .isDefault = true,
        .model = StompModel,
        .build = BuildStomp,
        .upgrades = {{.id = "upgrade_stomp",
                      .name = "TIGHT SPRINGS",
                      .description = "LEAPS FURTHER AND SOONER",
                      .price = 400,
                      .modifications = {modifications::Stats({{WeaponModifyType::AttackCooldown, 0.55f},
                                                              {WeaponModifyType::ShootDistance, 3.8f}})}}}};
}
}  // namespace weapons

}  // namespace game
