#include "engine/canvas/canvas.h"
#include "game/player/perks/code_hack_perk.h"
#include "templates/player/perks/perk_parts.h"
#include "templates/widgets/canvases.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const LocalizedString kWords{"loc_hacked", "HACKED!"};
const Template kHacked{"Hacked", [](SceneObject& object) {
                           Canvas& canvas = object.AddComponent<Canvas>();
                           canvas.order = static_cast<int>(CanvasOrder::Messages);
                           RectTransform& place =
                               AddRect(canvas.Rectangle(), "Words").SetSizeDelta({900, 160});
                           AddLabel(place, kWords, kTitleText, kLime);
                       }};

void DrawCodeHack(Drawing& d) {
    d.Fill(C::RoundRect(16, 6, 68, 88, 12), kSteel, Color::Hex(0x3A4470));
    d.Fill(C::RoundRect(25, 66, 50, 20, 4), kLime, kGreen);
    for (int i = 0; i < 9; ++i)
        d.Fill(
            C::RoundRect(25 + 18 * static_cast<float>(i % 3), 14 + 17 * static_cast<float>(i / 3), 14, 12, 3),
            kWhite, kSilver);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry CodeHack() {
    return MakePerk<CodeHackPerk>(
        {.id = "perk_codehack", .name = "HACKER", .description = "OPENS EVERY KEYPAD", .draw = DrawCodeHack},
        [](CodeHackPerk& perk) { perk.hackedText = &kHacked; });
}
}  // namespace perks

}  // namespace game
