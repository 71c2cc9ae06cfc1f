#include "game/core/types/hero_type.h"
#include "game/player/perks/simple_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawCheaperShop(Drawing& d) {
    const C tag = C::Polygon({{10, 52}, {48, 92}, {90, 92}, {90, 50}, {50, 10}}, 6);
    d.Fill(tag, kLime, kGreen);
    d.Erase(C::Circle(75, 77, 7));
    d.Stroke(C().MoveTo(34, 38).LineTo(64, 62), 7, kWhite);
    d.Fill(C::Circle(38, 58, 8), kWhite);
    d.Fill(C::Circle(60, 41, 8), kWhite);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry CheaperShop() {
    return MakePerk<CheaperShopPerk>({.id = "perk_cheapershop",
                                      .name = "HAGGLER",
                                      .description = "SHOPS 20% CHEAPER",
                                      .draw = DrawCheaperShop,
                                      .hero = HeroType::outfit_sleekhand});
}
}  // namespace perks

}  // namespace game
