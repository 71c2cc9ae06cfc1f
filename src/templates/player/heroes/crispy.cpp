#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"

namespace game::heroes {
namespace {
using parts::Block;

constexpr Color kFriesYellow = Color::Hex(0xffd23f);

// The hero's head is a carton full of fries.
Mesh Fries() {
    const Color red = Color::Hex(0xe8334a);
    Mesh carton = Block({0.5f, 0.2f, 0.46f}, 0.02f, red, {1.08f, 1.08f}, {0.96f, 0.96f}).Move({0, 0.4f, 0});
    carton.Add(Block({0.5f, 0.06f, 0.47f}, 0.015f, kWhite), {0, 0.33f, 0});
    for (int x = 0; x < 4; ++x)
        for (int z = 0; z < 3; ++z) {
            const float height = 0.3f + 0.07f * static_cast<float>((x * 5 + z * 3) % 4);
            carton.Add(Block({0.085f, height, 0.085f}, 0.012f,
                             (x + z) % 2 ? kFriesYellow : parts::Darker(kFriesYellow, 0.1f)),
                       {(static_cast<float>(x) - 1.5f) * 0.115f, 0.42f + height / 2,
                        (static_cast<float>(z) - 1) * 0.13f},
                       {(static_cast<float>(z) - 1) * 8, 0, (1.5f - static_cast<float>(x)) * 7});
        }
    return carton;
}

void FriesBehind(Drawing& d, const HeroColors& c) {
    for (int i = 0; i < 6; ++i)
        d.Fill(Contour::RoundRect(24 + static_cast<float>(i) * 9, 50, 8, i % 2 ? 46.0f : 38.0f, 2), c.hair,
               Color::Hex(0xF5A81F));
}

void CartonRim(Drawing& d, const HeroColors& c) { d.Fill(Contour::RoundRect(25, 56, 50, 8, 3), c.accent); }
}  // namespace

HeroKind Crispy() {
    return {.definition = {.heroType = HeroType::outfit_crispy,
                           .heroName = "CRISPY",
                           .rarity = HeroSO::RarityType::Rare,
                           .healthByUpgrades = HealthFrom(100, 20, 10),
                           .starsToAbilities = {Gives(1, "perk_miniburgers"), Offers(3, "weapon_mustard"),
                                                Gives(5, "upgrade_fries"), Gives(8, "perk_speedup")}},
            .style = {.skin = Color::Hex(0xe8334a),
                      .top = Color::Hex(0xe8334a),
                      .accent = kWhite,
                      .bottom = Color::Hex(0xffd23f),
                      .shoes = kWhite,
                      .gloves = kWhite,
                      .hair = Hair::None},
            .onHead = Fries,
            .portrait = {.back = FriesBehind, .headwear = CartonRim, .hair = kFriesYellow}};
}

}  // namespace game::heroes
