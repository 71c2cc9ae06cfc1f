#include "engine/render/effects/trail_renderer.h"
#include "game/player/perks/enrage_perk.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kTrail{"Rage trail", [](SceneObject& object) {
                          object.AddComponent<TrailRenderer>([](TrailRenderer& trail) {
                              trail.width = 0.5f;
                              trail.color = {kRed.WithAlpha(0.7f), kOrange.WithAlpha(0)};
                          });
                      }};

void DrawEnrage(Drawing& d) {
    d.Fill(C::Circle(50, 46, 40), kPink, kRed);
    for (const float x : {34.0f, 66.0f}) d.Fill(C::Circle(x, 48, 8), kWhite);
    for (const float x : {36.0f, 64.0f}) d.Fill(C::Circle(x, 46, 4), kInk);
    d.Stroke(C().MoveTo(20, 68).LineTo(44, 54), 8, kInk);
    d.Stroke(C().MoveTo(80, 68).LineTo(56, 54), 8, kInk);
    d.Fill(C::RoundRect(32, 18, 36, 14, 5), kWhite);
    for (const float x : {41.0f, 50.0f, 59.0f}) d.Stroke(C().MoveTo(x, 18).LineTo(x, 32), 3, kInk);
    for (const float x : {18.0f, 82.0f}) d.Fill(C::Circle(x, 88, 8), kSilver);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Enrage() {
    return MakePerk<EnragePerk>(
        {.id = "perk_enrage", .name = "RAGE", .description = "FASTER WHEN HURT", .draw = DrawEnrage},
        [](EnragePerk& perk) { perk.enrageTrail = &kTrail; });
}
}  // namespace perks

}  // namespace game
