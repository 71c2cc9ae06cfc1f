#include "game/player/perks/rule_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawSpeedUp(Drawing& d) {
    d.Fill(C().MoveTo(30, 78)
               .LineTo(52, 78)
               .CurveTo(54, 58, 66, 52, 84, 46)
               .CurveTo(98, 42, 98, 24, 92, 22)
               .LineTo(30, 22)
               .Close(),
           kSky, kBlue);
    d.Fill(C::RoundRect(28, 14, 68, 13, 5), kWhite, kSilver);
    for (const float x : {56.0f, 66.0f})
        d.Stroke(C().MoveTo(x, 62 - (x - 56) / 2).LineTo(x - 8, 50 - (x - 56) / 2), 4, kWhite);
    for (const float y : {30.0f, 46.0f, 62.0f}) d.Stroke(C().MoveTo(4, y).LineTo(24, y), 6, kGold);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry SpeedUp() {
    return MakePerk<SpeedUpPerk>(
        {.id = "perk_speedup", .name = "SNEAKERS", .description = "RUNS 25% FASTER", .draw = DrawSpeedUp});
}
}  // namespace perks

}  // namespace game
