#include "game/weapons/attack/wave_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_effects.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

// A blade of light. Each swing sends out a wave that flies on.
namespace game {
namespace {

std::shared_ptr<Mesh> GlowbrandModel() {
    static const auto mesh = [] {
        constexpr Color kSteel = Color::Hex(0x3a4152), kLight = Color::Hex(0x66f0ff);
        Mesh brand = shapes_of::Rod(kSteel, 0.05f, {0, -0.12f, 0}, {0, 0.14f, 0});
        return brand.Add(shapes_of::Rod(kLight, 0.065f, {0, 0.22f, 0}, {0, 1, 0})).Share();
    }();
    return mesh;
}

void BuildGlowbrand(SceneObject& weapon) {
    AddModel(weapon, GlowbrandModel());
    auto wave = std::make_shared<WeaponWaveAttackElement>();
    wave->splashConeAng = 70;
    wave->splashDistance = 5;
    wave->splashSpreadTime = 0.4f;
    wave->front = &kWaveFront;
    AddGameplay(weapon, {.reach = 2.6f, .delay = 0.17f, .cooldown = 0.9f}, std::move(wave));
    AddVisual(weapon, {.style = HitStyle::Slash, .soundOfOrder = AudioPlace::Strike_glowbrand},
              [](WeaponVisual& visual) { visual.parts.shownTurn = kBladeUp; });
}

}  // namespace

namespace weapons {
WeaponKind Glowbrand() {
    return {.id = "weapon_glowbrand",
            .name = "GLOWBRAND",
            .description = "SENDS WAVES OF LIGHT",
            .rarity = 3,
            .price = 900,
            .model = GlowbrandModel,
            .build = BuildGlowbrand,
            .upgrades = {{.id = "upgrade_glowbrand",
                          .name = "FORCE",
                          .description = "DRAWS THEM NEAR FIRST",
                          .price = 600,
                          .modifications = {modifications::ForceWhirlwind()}}}};
}
}  // namespace weapons

}  // namespace game
