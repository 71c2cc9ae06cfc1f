#include "game/player/perks/healing_perks.h"
#include "templates/core/effects/supply_effects.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawVampirism(Drawing& d) {
    for (const bool right : {false, true}) {
        const C wing = C().MoveTo(50, 62)
                           .CurveTo(40, 76, 22, 84, 4, 80)
                           .CurveTo(12, 68, 10, 56, 8, 46)
                           .CurveTo(18, 52, 24, 46, 26, 38)
                           .CurveTo(34, 44, 42, 40, 50, 28)
                           .Close();
        d.Fill(right ? wing.Mirrored() : wing, kLilac, kViolet);
    }
    d.Fill(C::Ellipse(50, 56, 16, 22), Color::Hex(0x6A4AA8), Color::Hex(0x3B2470));
    d.Fill(C::Polygon({{38, 72}, {46, 76}, {38, 92}}, 1), Color::Hex(0x6A4AA8));
    d.Fill(C::Polygon({{62, 72}, {54, 76}, {62, 92}}, 1), Color::Hex(0x6A4AA8));
    for (const float x : {44.0f, 56.0f}) d.Fill(C::Circle(x, 64, 4), kRed);
    for (const float x : {45.0f, 55.0f}) d.Fill(C::Polygon({{x - 3, 52}, {x + 3, 52}, {x, 42}}), kWhite);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Vampirism() {
    return MakePerk<VampirismPerk>({.id = "perk_vampirism",
                                    .name = "VAMPIRE",
                                    .description = "KILLS MAY HEAL",
                                    .rarity = PlayerItem::RarityType::Legendary,
                                    .price = 450,
                                    .draw = DrawVampirism},
                                   [](VampirismPerk& perk) {
                                       perk.healthRegenPerKill = 1;
                                       perk.onHealEffect = &kHealEffect;
                                   });
}
}  // namespace perks

}  // namespace game
