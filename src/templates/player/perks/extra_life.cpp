#include "engine/canvas/engine_icons.h"
#include "game/player/perks/revive_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawExtraLife(Drawing& d) {
    for (const float side : {0.0f, 1.0f}) {
        C wing = C().MoveTo(34, 40)
                     .CurveTo(14, 34, 2, 50, 2, 78)
                     .CurveTo(10, 70, 14, 72, 18, 74)
                     .CurveTo(22, 68, 28, 68, 34, 66)
                     .Close();
        d.Fill(side > 0 ? wing.Mirrored() : wing, kWhite, kSilver);
    }
    d.Fill(HeartShape().Scaled(0.66f, {50, 40}), kPink, kRed);
    d.Stroke(C::Ellipse(50, 88, 18, 6), 5, kGold);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry ExtraLife() {
    return MakePerk<ExtraLifePerk>({.id = "perk_extralife",
                                    .name = "EXTRA LIFE",
                                    .description = "ONE MORE TRY",
                                    .rarity = PlayerItem::RarityType::Legendary,
                                    .price = 600,
                                    .draw = DrawExtraLife});
}
}  // namespace perks

}  // namespace game
