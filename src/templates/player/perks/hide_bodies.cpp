#include "game/player/perks/hide_bodies_perk.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kHiddenBody{"Hidden body",
                           [](SceneObject& object) { AddCloud(object, Color::Hex(0x9AA4C0), 0.9f); }};

void DrawHideBodies(Drawing& d) {
    d.Stroke(C().MoveTo(76, 94).LineTo(52, 46), 8, Color::Hex(0xB5622B));
    d.Fill(C::Polygon({{34, 46}, {64, 38}, {72, 8}, {12, 22}}, 4), kGold, kOrange);
    d.Fill(C::Polygon({{34, 50}, {65, 42}, {66, 34}, {32, 42}}, 2), kRed);
    for (const float x : {26.0f, 40.0f, 54.0f})
        d.Stroke(C().MoveTo(x + 8, 36).LineTo(x, 16), 3, Color::Hex(0xB8640F));
    for (const Vec2 star : {Vec2(20, 74), Vec2(86, 34)}) d.Fill(C::Star(star.x, star.y, 4, 13, 5, 1), kWhite);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry HideBodies() {
    return MakePerk<HideBodiesPerk>({.id = "perk_hidebodies",
                                     .name = "CLEANER",
                                     .description = "NOBODY FINDS BODIES",
                                     .draw = DrawHideBodies},
                                    [](HideBodiesPerk& perk) { perk.hideBodiesEffect = &kHiddenBody; });
}
}  // namespace perks

}  // namespace game
