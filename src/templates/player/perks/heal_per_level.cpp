#include "engine/canvas/engine_icons.h"
#include "game/player/perks/simple_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawHealPerLevel(Drawing& d) {
    for (int i = 0; i < 8; ++i)
        d.Fill(C::Polygon({{46, 82}, {54, 82}, {50, 99}}, 1).Turned(45 * static_cast<float>(i)), kGold,
               kOrange);
    d.Fill(C::Circle(50, 50, 31), kGold, kOrange);
    d.Fill(HeartShape().Scaled(0.44f, {50, 50}), kPink, kRed);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry HealPerLevel() {
    return MakePerk<ExtraHealPerLevelPerk>({.id = "perk_healperlevel",
                                            .name = "GOOD MORNING",
                                            .description = "HEALS 20 HP ON EACH FLOOR",
                                            .draw = DrawHealPerLevel},
                                           [](ExtraHealPerLevelPerk& perk) { perk.healthAmount = 2; });
}
}  // namespace perks

}  // namespace game
