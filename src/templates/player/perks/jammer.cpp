#include "game/player/perks/rule_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawJammer(Drawing& d) {
    d.Fill(C::RoundRect(28, 6, 44, 46, 8), Color::Hex(0x4A5A8C), Color::Hex(0x2B3566));
    d.Stroke(C().MoveTo(50, 50).LineTo(50, 78), 6, kSilver);
    d.Fill(C::Circle(50, 80, 7), kRed);
    for (const float x : {38.0f, 50.0f, 62.0f}) d.Fill(C::Circle(x, 20, 4.5f), kLime);
    d.Fill(C::RoundRect(34, 32, 32, 12, 3), kSky, kBlue);
    for (const float radius : {22.0f, 36.0f}) {
        d.Stroke(C().MoveTo(50 - radius * 0.8f, 80 - radius * 0.6f)
                     .CurveTo(50 - radius * 1.15f, 80 - radius * 0.2f, 50 - radius * 1.15f,
                              80 + radius * 0.2f, 50 - radius * 0.9f, 80 + radius * 0.45f),
                 5, kGold);
        d.Stroke(C().MoveTo(50 + radius * 0.8f, 80 - radius * 0.6f)
                     .CurveTo(50 + radius * 1.15f, 80 - radius * 0.2f, 50 + radius * 1.15f,
                              80 + radius * 0.2f, 50 + radius * 0.9f, 80 + radius * 0.45f),
                 5, kGold);
    }
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Jammer() {
    return MakePerk<JammerPerk>({.id = "perk_jammer",
                                 .name = "JAMMER",
                                 .description = "DEVICES NEARBY GO SILENT",
                                 .rarity = PlayerItem::RarityType::Epic,
                                 .price = 350,
                                 .draw = DrawJammer});
}
}  // namespace perks

}  // namespace game
