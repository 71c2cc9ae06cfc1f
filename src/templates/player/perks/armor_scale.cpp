#include "game/core/types/hero_type.h"
#include "game/player/perks/armor_scale_perk.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawArmorScale(Drawing& d) {
    const Color goo = Color::Hex(0x4A3A78);
    d.Fill(C().MoveTo(14, 10)
               .CurveTo(4, 60, 30, 70, 34, 92)
               .CurveTo(56, 100, 62, 84, 52, 70)
               .CurveTo(52, 58, 60, 54, 66, 56)
               .CurveTo(96, 62, 102, 26, 80, 10)
               .Close(),
           Color::Hex(0x8F74DD), goo);
    d.Stroke(C().MoveTo(52, 56).CurveTo(46, 48, 50, 38, 58, 34), 6, goo);
    d.Stroke(C().MoveTo(66, 50).CurveTo(76, 52, 84, 44, 84, 34), 6, kLilac);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry ArmorScale() {
    return MakePerk<EngageArmorAndScalePerk>(
        {.id = "perk_armorscale",
         .name = "GROWING GOO",
         .description = "CAN HOLD 50% MORE ARMOR",
         .draw = DrawArmorScale,
         .hero = HeroType::outfit_blackgoo},
        [](EngageArmorAndScalePerk& perk) {
            perk.normalScales = {
                .HeadScale = 1.1f, .SpineScale = 1.15f, .ShoulderScale = 1.3f, .HandScale = 1.5f};
            perk.masterScales = {
                .HeadScale = 1.15f, .SpineScale = 1.2f, .ShoulderScale = 1.4f, .HandScale = 1.7f};
        });
}
}  // namespace perks

}  // namespace game
