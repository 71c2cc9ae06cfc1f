#include "game/player/perks/rule_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawKeyHack(Drawing& d) {
    d.Stroke(C().MoveTo(32, 52).LineTo(32, 68).CurveTo(32, 96, 68, 96, 68, 68).LineTo(68, 62), 11, kSteel);
    d.Fill(C::RoundRect(18, 8, 64, 50, 10), kGold, kOrange);
    d.Fill(C::Circle(50, 37, 8), kInk);
    d.Fill(C::RoundRect(46, 17, 8, 20, 2), kInk);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry KeyHack() {
    return MakePerk<KeyHackPerk>(
        {.id = "perk_keyhack", .name = "LOCKPICK", .description = "NO KEY NEEDED", .draw = DrawKeyHack});
}
}  // namespace perks

}  // namespace game
