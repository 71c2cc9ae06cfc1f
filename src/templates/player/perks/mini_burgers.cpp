#include "game/core/types/hero_type.h"
#include "game/player/perks/companion_perks.h"
#include "templates/player/perks/perk_parts.h"
#include "templates/weapons/companions/companions.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawMiniBurgers(Drawing& d) {
    d.Fill(C::RoundRect(12, 10, 76, 20, 9), kGold, kOrange);
    d.Fill(C::RoundRect(8, 28, 84, 15, 6), Color::Hex(0x8A4B2A), Color::Hex(0x5A2C18));
    d.Fill(C::RoundRect(6, 41, 88, 9, 4), kLime, kGreen);
    d.Fill(C().MoveTo(10, 50).CurveTo(10, 98, 90, 98, 90, 50).Close(), kGold, kOrange);
    for (const float x : {36.0f, 64.0f}) {
        d.Fill(C::Circle(x, 62, 9), kWhite);
        d.Fill(C::Circle(x, 61, 4.5f), kInk);
    }
    for (const Vec2 seed : {Vec2(50, 82), Vec2(30, 78), Vec2(70, 78)})
        d.Fill(C::Ellipse(seed.x, seed.y, 4, 2.5f), kWhite);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry MiniBurgers() {
    return MakePerk<MiniBurgersPerk>({.id = "perk_miniburgers",
                                      .name = "FAST FOOD",
                                      .description = "A BURGER HITS BACK",
                                      .draw = DrawMiniBurgers,
                                      .hero = HeroType::outfit_crispy},
                                     [](MiniBurgersPerk& perk) { perk.miniBurgerPrefab = &kMiniBurger; });
}
}  // namespace perks

}  // namespace game
