#include "templates/player/heroes/hero_kind.h"

#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Ball;

Mesh Pompom() { return Ball(0.26f, kWhite).Move({0, 0.6f, -0.02f}); }
void DrawPompom(Drawing& d, const HeroColors& c) { d.Fill(Contour::Circle(50, 90, 8), c.accent); }
}  // namespace

HeroKind Snowy() {
    return {.definition = {.heroType = HeroType::outfit_snowy,
                           .heroName = "SNOWY",
                           .rarity = HeroSO::RarityType::Normal,
                           .healthByUpgrades = HealthFrom(100, 20, 10),
                           .starsToAbilities = {Gives(1, "perk_freeze"), Offers(3, "weapon_frostball"),
                                                Gives(5, "upgrade_snowybomb"), Gives(8, "perk_slow")}},
            .style = {.girth = 1.15f,
                      .hairColor = Color::Hex(0x8a5a3a),
                      .headgearColor = Color::Hex(0x8fd6ff),
                      .top = Color::Hex(0x3f8fe0),
                      .accent = kWhite,
                      .bottom = Color::Hex(0xdcefff),
                      .shoes = Color::Hex(0x2a62a8),
                      .gloves = kWhite,
                      .headgear = Headgear::Beanie,
                      .outfit = Outfit::Coat,
                      .scarf = true},
            .onHead = Pompom,
            .portrait = {.back = DrawPompom, .headwear = portrait::Beanie}};
}

}  // namespace game::heroes
