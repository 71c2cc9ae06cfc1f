#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "game/core/types/hero_type.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
void Moustache(Drawing& d, const HeroColors&) {
    portrait::Eyes(d, kInk);
    d.Fill(Contour()
               .MoveTo(50, 38)
               .CurveTo(40, 42, 32, 34, 30, 38)
               .CurveTo(34, 28, 46, 28, 50, 34)
               .CurveTo(54, 28, 66, 28, 70, 38)
               .CurveTo(68, 34, 60, 42, 50, 38)
               .Close(),
           kInk);
}
}  // namespace

HeroKind Sleekhand() {
    return {.definition = {.heroType = HeroType::outfit_sleekhand,
                           .heroName = "SLEEKHAND",
                           .rarity = HeroSO::RarityType::Normal,
                           .healthByUpgrades = HealthFrom(100, 20, 10),
                           .starsToAbilities = {Gives(1, "perk_cheapershop"), Offers(3, "weapon_ak47"),
                                                Gives(5, "upgrade_sleekhandawp"), Gives(8, "perk_money")}},
            .style = {.height = 1.05f,
                      .hairColor = Color::Hex(0x2a2433),
                      .headgearColor = Color::Hex(0x3a3046),
                      .top = Color::Hex(0x8e2541),
                      .accent = Color::Hex(0xffd23f),
                      .bottom = Color::Hex(0x3a1424),
                      .shoes = Color::Hex(0x221a22),
                      .gloves = kWhite,
                      .headgear = Headgear::WideHat,
                      .face = Face::Moustache,
                      .outfit = Outfit::Suit},
            .portrait = {.headwear = portrait::WideHat, .face = Moustache}};
}

}  // namespace game::heroes
