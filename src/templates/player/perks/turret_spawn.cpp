#include "game/player/perks/companion_perks.h"
#include "templates/player/perks/perk_parts.h"
#include "templates/player/perks/pocket_turret.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

void DrawTurretSpawn(Drawing& d) {
    for (const float x : {20.0f, 80.0f}) d.Stroke(C().MoveTo(50, 36).LineTo(x, 10), 9, kSteel);
    d.Stroke(C().MoveTo(50, 36).LineTo(50, 8), 9, kSteel);
    d.Fill(C::RoundRect(62, 50, 34, 14, 4), kSilver, kSteel);
    d.Fill(C::RoundRect(18, 34, 52, 46, 14), kSky, kBlue);
    d.Fill(C::Circle(46, 57, 12), kWhite);
    d.Fill(C::Circle(49, 57, 6), kInk);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry TurretSpawn() {
    return MakePerk<TurretSpawnPerk>({.id = "perk_turret",
                                      .name = "POCKET TURRET",
                                      .description = "A TURRET SHOOTS BACK",
                                      .rarity = PlayerItem::RarityType::Epic,
                                      .price = 400,
                                      .draw = DrawTurretSpawn},
                                     [](TurretSpawnPerk& perk) { perk.turretPrefab = &kPocketTurret; });
}
}  // namespace perks

}  // namespace game
