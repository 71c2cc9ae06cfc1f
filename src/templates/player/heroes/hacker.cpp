#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Block;

Mesh Headphones() {
    constexpr Color color = Color::Hex(0x4dffb0);
    Mesh phones = Block({0.62f, 0.06f, 0.1f}, 0.025f, color).Move({0, 0.52f, -0.02f});
    for (const float side : {-1.0f, 1.0f}) {
        phones.Add(Block({0.06f, 0.26f, 0.1f}, 0.025f, color), {side * 0.29f, 0.4f, -0.02f});
        phones.Add(shapes::Cylinder(0.12f, 0.09f, 12, 0.02f).Paint(color), {side * 0.29f, 0.24f, -0.02f},
                   {0, 0, 90});
    }
    return phones;
}

Mesh ScreenOnBack() {
    const Color green = Color::Hex(0x4dffb0), dark = Color::Hex(0x141a28);
    Mesh screen = Block({0.4f, 0.36f, 0.12f}, 0.03f, dark).Move({0, 0.12f, -0.2f});
    for (const float row : {0.22f, 0.14f, 0.06f})
        screen.Add(Block({row == 0.14f ? 0.18f : 0.28f, 0.04f, 0.02f}, 0.006f, green),
                   {row == 0.14f ? -0.05f : 0, row, -0.265f});
    return screen.Add(Block({0.4f, 0.02f, 0.14f}, 0.006f, green), {0, 0.31f, -0.2f});
}

void HoodUnderPhones(Drawing& d, const HeroColors& c) {
    portrait::HoodRim(d, c);
    d.Stroke(Contour().MoveTo(14, 48).CurveTo(12, 108, 88, 108, 86, 48), 6, c.accent);
    for (const float x : {7.0f, 79.0f})
        d.Fill(Contour::RoundRect(x, 34, 14, 28, 7), c.accent, portrait::Darker(c.accent));
}

void Glasses(Drawing& d, const HeroColors& c) {
    d.Fill(Contour::RoundRect(25, 42, 50, 16, 5), kInk);
    d.Fill(Contour::RoundRect(28, 45, 44, 10, 3), c.accent, portrait::Darker(c.accent));
    portrait::Mouth(d, c);
}
}  // namespace

HeroKind Hacker() {
    return {.definition = {.heroType = HeroType::outfit_hacker,
                           .heroName = "HACKER",
                           .rarity = HeroSO::RarityType::Legendary,
                           .healthByUpgrades = HealthFrom(100, 14, 10),
                           .starsToAbilities = {Gives(1, "perk_codehack"), Offers(3, "weapon_shrinkray"),
                                                Gives(5, "upgrade_mindremote"), Gives(8, "perk_turret")}},
            .style = {.headgearColor = Color::Hex(0x2c3850),
                      .top = Color::Hex(0x2c3850),
                      .accent = Color::Hex(0x4dffb0),
                      .bottom = Color::Hex(0x20283a),
                      .shoes = Color::Hex(0x4dffb0),
                      .headgear = Headgear::Hood,
                      .face = Face::Visor,
                      .outfit = Outfit::Hoodie},
            .onHead = Headphones,
            .onBack = ScreenOnBack,
            .portrait = {.back = portrait::Hood, .headwear = HoodUnderPhones, .face = Glasses}};
}

}  // namespace game::heroes
