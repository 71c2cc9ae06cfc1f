#include "game/player/perks/healing_perks.h"
#include "templates/core/effects/supply_effects.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawDelayedHeal(Drawing& d) {
    DrawHeart(d);
    d.Fill(C::Circle(50, 55, 23), kWhite, kSilver);
    d.Stroke(C().MoveTo(50, 70).LineTo(50, 55).LineTo(60, 49), 6, kInk);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry DelayedHeal() {
    return MakePerk<DelayedHealPerk>({.id = "perk_delayedheal",
                                      .name = "SECOND WIND",
                                      .description = "HALF OF A WOUND HEALS",
                                      .rarity = PlayerItem::RarityType::Epic,
                                      .price = 350,
                                      .draw = DrawDelayedHeal},
                                     [](DelayedHealPerk& perk) { perk.onHealEffect = &kHealEffect; });
}
}  // namespace perks

}  // namespace game
