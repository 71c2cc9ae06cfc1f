#include "game/player/perks/simple_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawEngageArmor(Drawing& d) {
    DrawShield(d);
    d.Stroke(C().MoveTo(33, 32).LineTo(67, 70), 9, kSilver);
    d.Stroke(C().MoveTo(67, 32).LineTo(33, 70), 9, kSilver);
    d.Stroke(C().MoveTo(29, 44).LineTo(45, 30), 6, kGold);
    d.Stroke(C().MoveTo(71, 44).LineTo(55, 30), 6, kGold);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry EngageArmor() {
    return MakePerk<EngageArmorPerk>({.id = "perk_engagearmor",
                                      .name = "SCRAP COLLECTOR",
                                      .description = "ARMOR FOR EVERY KILL",
                                      .rarity = PlayerItem::RarityType::Epic,
                                      .price = 350,
                                      .draw = DrawEngageArmor});
}
}  // namespace perks

}  // namespace game
