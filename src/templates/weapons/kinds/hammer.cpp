#include "game/weapons/attack/melee_elements.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

namespace game {
namespace {
using parts::Block;

std::shared_ptr<Mesh> HammerModel() {
    static const auto mesh = [] {
        Mesh hammer = shapes_of::Rod(Color::Hex(0x8a5a2b), 0.04f, {0, -0.1f, 0}, {0, 0.62f, 0});
        hammer.Add(Block({0.24f, 0.24f, 0.44f}, 0.05f, Color::Hex(0x6d7a8f)), {0, 0.7f, 0});
        for (const float side : {-1.0f, 1.0f})
            hammer.Add(Block({0.27f, 0.27f, 0.06f}, 0.02f, Color::Hex(0xffc93c)), {0, 0.7f, side * 0.2f});
        return hammer.Share();
    }();
    return mesh;
}

void BuildHammer(SceneObject& weapon) {
    AddModel(weapon, HammerModel());
    auto blow = std::make_shared<WeaponSplashMeleeAttackElement>();
    blow->damage = 2;
    blow->hitImpulse = 8;
    blow->splashDistance = 1.6f;
    blow->wideConeAngle = 360;
    blow->wideDistance = 2;
    blow->sweep = &kSweepTrace;
    AddGameplay(weapon, {.reach = 1.7f, .delay = 0.3f, .cooldown = 0.45f}, std::move(blow));
    AddVisual(weapon, {.style = HitStyle::Smash, .soundOfHit = AudioPlace::Club, .trace = &kSlashTrace});
}

}  // namespace

namespace weapons {
WeaponKind Hammer() {
    return {.id = "weapon_hammer",
            .name = "HAMMER",
            .description = "HITS TWICE AS HARD",
            .rarity = 2,
            .price = 500,
            .model = HammerModel,
            .build = BuildHammer,
            .upgrades = {{.id = "upgrade_hammer",
                          .name = "EARTHQUAKE",
                          .description = "EVERYONE AROUND FALLS",
                          .price = 400,
                          .modifications = {modifications::WideSwing(3, 360)}}}};
}
}  // namespace weapons

}  // namespace game
