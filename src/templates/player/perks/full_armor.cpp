#include "game/player/perks/simple_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawFullArmor(Drawing& d) {
    d.Fill(C().MoveTo(20, 14)
               .LineTo(20, 58)
               .CurveTo(20, 100, 80, 100, 80, 58)
               .LineTo(80, 14)
               .LineTo(58, 6)
               .LineTo(42, 6)
               .Close(),
           kSilver, kSteel);
    d.Fill(C::RoundRect(26, 50, 48, 13, 3), kInk);
    d.Fill(C::RoundRect(46, 12, 8, 50, 2), kSilver, kSteel);
    for (const float y : {22.0f, 33.0f}) {
        d.Fill(C::Circle(33, y, 4), kInk);
        d.Fill(C::Circle(67, y, 4), kInk);
    }
    d.Fill(C().MoveTo(46, 88).CurveTo(40, 104, 70, 102, 84, 84).CurveTo(70, 90, 60, 88, 54, 86).Close(),
           kPink, kRed);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry FullArmor() {
    return MakePerk<FullArmorPerk>({.id = "perk_fullarmor",
                                    .name = "KNIGHT",
                                    .description = "3 ARMOR AT ONCE",
                                    .sign = "shield",
                                    .draw = DrawFullArmor});
}
}  // namespace perks

}  // namespace game
