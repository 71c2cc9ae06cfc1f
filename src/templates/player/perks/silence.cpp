#include "game/player/perks/rule_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawSilence(Drawing& d) {
    d.Fill(C().MoveTo(38, 92)
               .LineTo(72, 92)
               .LineTo(70, 44)
               .CurveTo(70, 20, 52, 8, 26, 10)
               .CurveTo(8, 12, 8, 32, 22, 36)
               .CurveTo(36, 40, 38, 46, 38, 56)
               .Close(),
           kLilac, kViolet);
    d.Fill(C::RoundRect(36, 80, 38, 13, 3), kWhite, kSilver);
    d.Fill(C::Ellipse(22, 23, 11, 11), kWhite, kSilver);
    d.Stroke(C().MoveTo(39, 68).LineTo(71, 68), 6, kSky);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Silence() {
    return MakePerk<SilencePerk>(
        {.id = "perk_silence", .name = "SOCKS", .description = "SILENT BLOWS", .draw = DrawSilence});
}
}  // namespace perks

}  // namespace game
