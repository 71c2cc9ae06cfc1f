#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// A chain with a hook that pulls enemies to the hero one by one.
namespace game {
namespace {

std::shared_ptr<Mesh> ChainModel() {
    static const auto mesh = [] {
        Mesh chain = *ModelOf(kChainHook);
        for (int i = 0; i < 4; ++i)
            chain.Add(shapes::Torus(0.06f, 0.03f, 10, 6).Paint(Color::Hex(0xffb42e)),
                      {0, 0, -0.16f - 0.1f * static_cast<float>(i)}, {0, 0, i % 2 ? 90.0f : 0});
        return chain.Share();
    }();
    return mesh;
}

void BuildChain(SceneObject& weapon) {
    static const auto pull = modifications::ChainPull();
    AddModel(weapon, ChainModel());
    AddGameplay(weapon, {.reach = 4, .delay = 0.26f, .cooldown = 1.5f}, Launches(kChainHook),
                [](WeaponGameplayController& gameplay) {
                    // An upgrade replaces this pull instead of adding another one.
                    gameplay.upgrader = std::make_unique<WeaponUpgradeWirthReplace>();
                    gameplay.upgrader->intrinsicMods = {pull.get()};
                });
    AddVisual(weapon, {.style = HitStyle::Throw, .soundOfHit = AudioPlace::Throw}, GrowsBack);
}

}  // namespace

namespace weapons {
WeaponKind Chain() {
    return {.id = "weapon_chain",
            .name = "BLAZING CHAIN",
            .description = "PULLS THEM IN",
            .hero = HeroType::outfit_blaze,
            .isDefault = true,
            .model = ChainModel,
            .build = BuildChain,
            .upgrades = {{.id = "upgrade_chain",
                          .name = "FIRE PLATES",
                          .description = "ARMOR FOR EVERY CATCH",
                          .price = 400,
                          .modifications = {modifications::ChainPull(0.5f)}}}};
}
}  // namespace weapons

}  // namespace game
