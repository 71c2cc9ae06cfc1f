#include "game/player/perks/healing_perks.h"
#include "templates/core/effects/supply_effects.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawHealthRegen(Drawing& d) {
    DrawHeart(d);
    d.Stroke(C().MoveTo(14, 54).LineTo(32, 54).LineTo(41, 72).LineTo(54, 34).LineTo(63, 54).LineTo(86, 54), 7,
             kWhite);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry HealthRegen() {
    return MakePerk<HealthRegenPerk>({.id = "perk_regen",
                                      .name = "TOUGH SKIN",
                                      .description = "HEALS WHEN BADLY HURT",
                                      .rarity = PlayerItem::RarityType::Epic,
                                      .price = 400,
                                      .draw = DrawHealthRegen},
                                     [](HealthRegenPerk& perk) { perk.onHealEffect = &kHealEffect; });
}
}  // namespace perks

}  // namespace game
