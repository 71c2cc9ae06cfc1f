#include "game/enemies/harm/enemy_buffs.h"
#include "game/player/perks/retaliation_perks.h"
#include "templates/core/models.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kIce{"Ice smoke", [](SceneObject& object) { AddCloud(object, Color::Hex(0xC4F2FF), 0.7f); }};

void DrawFreeze(Drawing& d) {
    const C cube = C::Polygon({{50, 94}, {88, 72}, {88, 28}, {50, 6}, {12, 28}, {12, 72}}, 5);
    d.Fill(cube, Color::Hex(0xC4F2FF), kBlue);
    d.Clip(cube);
    d.Fill(C::Polygon({{50, 94}, {88, 72}, {50, 50}, {12, 72}}), Color::Hex(0xE8FBFF), Color::Hex(0xC4F2FF));
    d.Fill(C::Polygon({{88, 72}, {50, 50}, {50, 6}, {88, 28}}), kSky, kBlue);
    d.EndClip();
    d.Stroke(C().MoveTo(22, 56).LineTo(22, 36), 6, kWhite);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Freeze() {
    return MakePerk<FreezePerk>({.id = "perk_freeze",
                                 .name = "COLD SHOULDER",
                                 .description = "MAY FREEZE ATTACKERS",
                                 .rarity = PlayerItem::RarityType::Epic,
                                 .price = 350,
                                 .draw = DrawFreeze},
                                [](FreezePerk& perk) {
                                    static const auto freeze = [] {
                                        auto buff = std::make_shared<EnemyFreezeBuff>();
                                        buff->id = kFreezeBuff;
                                        buff->existTime = 3;
                                        buff->endsWhenHurt = true;
                                        buff->ice.frozenMaterial = IcePaint();
                                        buff->ice.deathVfx = buff->ice.iceSmokeVfx = &kIce;
                                        return buff;
                                    }();
                                    perk.buff = freeze;
                                });
}
}  // namespace perks

}  // namespace game
