#include "game/player/perks/trap_perk.h"
#include "templates/player/perks/goo_things.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawTrap(Drawing& d) {
    const Color goo = Color::Hex(0x8F74DD), dark = Color::Hex(0x3B2470);
    d.Fill(C::Ellipse(50, 24, 46, 17), goo, dark);
    for (const Vec2 blob : {Vec2(26, 40), Vec2(72, 38), Vec2(50, 48)})
        d.Fill(C::Circle(blob.x, blob.y, 18), goo, dark);
    for (const float x : {40.0f, 62.0f}) {
        d.Fill(C::Circle(x, 54, 8), kWhite);
        d.Fill(C::Circle(x, 53, 4), kInk);
    }
    for (const float x : {34.0f, 46.0f, 58.0f})
        d.Fill(C::Polygon({{x, 34}, {x + 11, 34}, {x + 5.5f, 22}}), kWhite);
    d.Fill(C::Circle(80, 74, 8), goo, dark);
    d.Fill(C::Circle(22, 76, 6), goo, dark);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Trap() {
    return MakePerk<PlaceTrapPerk>({.id = "perk_trap",
                                    .name = "STICKY TRAP",
                                    .description = "GOO BITES ATTACKERS",
                                    .rarity = PlayerItem::RarityType::Epic,
                                    .price = 400,
                                    .draw = DrawTrap},
                                   [](PlaceTrapPerk& perk) {
                                       perk.flyFX = &kFlyingGoo;
                                       perk.splashFx = &kTrapSplash;
                                       perk.trapPrefab = &kGooTrap;
                                   });
}
}  // namespace perks

}  // namespace game
