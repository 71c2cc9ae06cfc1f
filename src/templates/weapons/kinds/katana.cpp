#include "engine/render/mesh_shapes.h"
#include "game/weapons/attack/melee_elements.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {
using parts::Block;

Mesh Blade() {
    Mesh katana = Block({0.05f, 0.26f, 0.06f}, 0.015f, Color::Hex(0x24324a));
    katana.Add(Block({0.07f, 0.04f, 0.16f}, 0.015f, Color::Hex(0xff8a1f)), {0, 0.15f, 0});
    katana.Add(Block({0.025f, 0.8f, 0.075f}, 0.01f, Color::Hex(0xe8f1f7), {1, 0.5f}), {0, 0.56f, 0});
    return katana;
}

void Build(SceneObject& weapon) {
    static const auto model = Blade().Share();
    AddModel(weapon, model);
    auto strike = std::make_shared<WeaponMeleeAttackElement>();
    strike->damage = 1;
    strike->hitImpulse = 10;
    strike->splashDistance = 2.4f;
    AddGameplay(weapon, {.reach = 1.7f, .delay = 0.17f, .cooldown = 0.7f}, std::move(strike),
                [](WeaponGameplayController& gameplay) { gameplay.attacker.canSlice = true; });
    AddVisual(weapon, {.style = HitStyle::Slash,
                       .eitherOfTwo = true,
                       .soundOfOrder = AudioPlace::Strike_Sword,
                       .trace = &kSlashTrace});
}
}  // namespace

WeaponKind weapons::Katana() {
    return {.id = "weapon_katana",
            .name = "KATANA",
            .subtitle = "Cuts whoever stands beside him too",
            .hero = HeroType::outfit_default,
            .isDefault = true,
            .model = Blade,
            .build = Build};
}

}  // namespace game
