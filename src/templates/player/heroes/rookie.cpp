#include "templates/player/heroes/hero_kind.h"

#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
void HairInBand(Drawing& d, const HeroColors& c) {
    const Contour tufts =
        Contour::Polygon({{26, 70}, {33, 94}, {43, 87}, {51, 96}, {60, 87}, {69, 93}, {74, 70}}, 3);
    d.Fill(tufts, c.hair, portrait::Darker(c.hair));
    d.Fill(portrait::Crown(), c.hair, portrait::Darker(c.hair));
    d.Fill(Contour::RoundRect(22, 60, 56, 10, 3), c.accent);
}
}  // namespace

HeroKind Rookie() {
    return {
        .definition = {.heroType = kFirstHero,
                       .heroName = "ROOKIE",
                       .rarity = HeroSO::RarityType::Normal,
                       .healthByUpgrades = HealthFrom(100, 10, 10),
                       .starsToAbilities = {Offers(1, "weapon_quannkatana"), Gives(3, "perk_healperlevel"),
                                            Gives(5, "upgrade_katana"), Gives(8, "perk_fullarmor")},
                       .availableByDefault = true,
                       .isOnboardingHero = true},
        .style = {.skin = Color::Hex(0xf2bd91),
                  .hairColor = Color::Hex(0x6b3a1f),
                  .top = Color::Hex(0x16a5a0),
                  .accent = Color::Hex(0xff8a1f),
                  .bottom = Color::Hex(0x24324a),
                  .shoes = Color::Hex(0xf4efe6),
                  .gloves = Color::Hex(0x24324a),
                  .hair = Hair::Swept,
                  .headgear = Headgear::Headband,
                  .face = Face::EyeMask,
                  .outfit = Outfit::Hoodie},
        .portrait = {.headwear = HairInBand, .face = portrait::Mask}};
}

}  // namespace game::heroes
