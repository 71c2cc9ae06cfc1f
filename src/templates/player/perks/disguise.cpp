#include "game/player/perks/disguise_perk.h"
#include "templates/core/figures/figure_look.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kCloud{"Cloud", [](SceneObject& object) { AddCloud(object, kSilver); }};

// The look of a guard whose clothes were taken.
std::shared_ptr<const FigureLook> StrippedLook() {
    static const auto look = MakeLook("stripped", {.top = kWhite,
                                                   .accent = kPink,
                                                   .bottom = kPink,
                                                   .shoes = Color::Hex(0xf0b88c),
                                                   .shortSleeves = true});
    return look;
}

void DrawDisguise(Drawing& d) {
    d.Fill(C::Ellipse(50, 64, 46, 10), kInk);
    d.Fill(C().MoveTo(24, 66).CurveTo(26, 104, 74, 104, 76, 66).Close(), Color::Hex(0x4A5A8C),
           Color::Hex(0x2B3566));
    d.Fill(C::RoundRect(24, 64, 52, 9, 2), kRed);
    for (const float x : {32.0f, 68.0f}) {
        d.Fill(C::Circle(x, 46, 15), kInk);
        d.Fill(C::Circle(x, 46, 10), kSky, kBlue);
    }
    d.Stroke(C().MoveTo(44, 48).LineTo(56, 48), 5, kInk);
    d.Fill(C().MoveTo(50, 28)
               .CurveTo(38, 34, 28, 26, 18, 12)
               .CurveTo(34, 8, 46, 12, 50, 18)
               .CurveTo(54, 12, 66, 8, 82, 12)
               .CurveTo(72, 26, 62, 34, 50, 28)
               .Close(),
           Color::Hex(0x8A5A3A), Color::Hex(0x55331E));
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Disguise() {
    return MakePerk<DisguisePerk>({.id = "perk_disguise",
                                   .name = "CHAMELEON",
                                   .description = "WEAR A FALLEN GUARD'S CLOTHES",
                                   .rarity = PlayerItem::RarityType::Legendary,
                                   .price = 500,
                                   .draw = DrawDisguise},
                                  [](DisguisePerk& perk) {
                                      perk.disguiseStartedEffect = perk.disguiseEndedEffect = &kCloud;
                                      perk.nakedSkin = StrippedLook();
                                      perk.timerColor = kWhite;
                                      perk.timerBarColor = kSky;
                                  });
}
}  // namespace perks

}  // namespace game
