#include "game/player/perks/simple_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawMoreMoney(Drawing& d) {
    for (int i = 0; i < 3; ++i) {
        const float y = 20 + 17 * static_cast<float>(i);
        d.Fill(C::Ellipse(44, y, 34, 15), Color::Hex(0xB8640F));
        d.Fill(C::Ellipse(44, y + 7, 34, 15), kGold, kOrange);
    }
    DrawPlus(d, 74, 74, 40);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry MoreMoney() {
    PerkEntry entry = MakePerk<AdditionalMoneyPerk>(
        {.id = "perk_money",
         .name = "TREASURER",
         .description = "+25% MONEY",
         .sign = "coin",
         .draw = DrawMoreMoney},
        [](AdditionalMoneyPerk& perk) { perk.moneyIncreaseCoefficient = 1.25f; });
    entry.chanceWeight = 0;  // no shop sells it: it would cost more than it ever brings
    return entry;
}
}  // namespace perks

}  // namespace game
