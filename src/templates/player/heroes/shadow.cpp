#include "templates/player/heroes/hero_kind.h"

#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Block;

// A band around the hood, whose ends fly in the wind.
Mesh KnottedBand() {
    constexpr Color color = Color::Hex(0xe8305a);
    Mesh band = Block({0.53f, 0.08f, 0.53f}, 0.03f, color).Move({0, 0.36f, -0.015f});
    for (const float side : {-1.0f, 1.0f})
        band.Add(
            Block({0.1f, 0.46f, 0.025f}, 0.01f, side > 0 ? color : parts::Darker(color, 0.15f), {0.8f, 1}),
            {side * 0.1f, 0.2f, -0.42f}, {48, 0, side * 24});
    return band;
}

Mesh CrossedSwords() {
    Mesh swords;
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 lean{0, 0, side * 38};
        swords.Add(Block({0.06f, 0.72f, 0.05f}, 0.015f, Color::Hex(0xe8305a)),
                   {0, 0.12f, -0.2f - side * 0.025f}, lean);
        const Vec3 up = FromEuler(lean) * kUp;
        swords.Add(Block({0.055f, 0.2f, 0.055f}, 0.015f, kWhite), Vec3(0, 0.12f, -0.2f) + up * 0.46f, lean);
        swords.Add(Block({0.16f, 0.035f, 0.09f}, 0.012f, Color::Hex(0xffd23f)),
                   Vec3(0, 0.12f, -0.2f) + up * 0.36f, lean);
    }
    return swords;
}

void HoodInBand(Drawing& d, const HeroColors& c) {
    portrait::HoodRim(d, c);
    d.Fill(Contour::RoundRect(15, 66, 70, 10, 3), c.accent);
}
}  // namespace

HeroKind Shadow() {
    return {.definition = {.heroType = HeroType::outfit_shadow,
                           .heroName = "SHADOW",
                           .rarity = HeroSO::RarityType::Rare,
                           .healthByUpgrades = HealthFrom(100, 26, 10),
                           .starsToAbilities = {Gives(1, "perk_hidebodies"), Offers(3, "weapon_blinkdagger"),
                                                Gives(5, "upgrade_shadowblades"), Gives(8, "perk_stealth")}},
            .style = {.girth = 0.9f,
                      .headgearColor = Color::Hex(0x2c2440),
                      .top = Color::Hex(0x2c2440),
                      .accent = Color::Hex(0xe8305a),
                      .bottom = Color::Hex(0x211b31),
                      .shoes = Color::Hex(0x16121f),
                      .gloves = Color::Hex(0x16121f),
                      .headgear = Headgear::Hood,
                      .face = Face::Gaiter,
                      .stern = true},
            .onHead = KnottedBand,
            .onBack = CrossedSwords,
            .portrait = {.back = portrait::Hood, .headwear = HoodInBand, .face = portrait::Covered}};
}

}  // namespace game::heroes
