#include "game/enemies/harm/enemy_buffs.h"
#include "game/player/perks/retaliation_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kSlime{"Slime", [](SceneObject& object) { AddCloud(object, kLime, 0.5f); }};

void DrawSlow(Drawing& d) {
    d.Fill(C().MoveTo(8, 10)
               .LineTo(78, 10)
               .CurveTo(96, 14, 96, 40, 88, 56)
               .LineTo(74, 56)
               .CurveTo(76, 36, 64, 28, 50, 28)
               .LineTo(14, 20)
               .Close(),
           kLime, kGreen);
    d.Fill(C::Circle(42, 48, 29), kOrange, Color::Hex(0xB5622B));
    d.Stroke(C().MoveTo(42, 46)
                 .CurveTo(50, 46, 50, 58, 40, 58)
                 .CurveTo(24, 58, 24, 36, 42, 34)
                 .CurveTo(62, 34, 62, 56, 56, 64),
             6, kGold);
    for (const float x : {78.0f, 91.0f}) {
        d.Stroke(C().MoveTo(82, 54).LineTo(x, 74), 4, kGreen);
        d.Fill(C::Circle(x, 76, 6), kWhite);
        d.Fill(C::Circle(x + 1, 76, 3), kInk);
    }
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Slow() {
    return MakePerk<SlowPerk>(
        {.id = "perk_slow", .name = "SNAIL SLIME", .description = "ATTACKERS GET SLOW", .draw = DrawSlow},
        [](SlowPerk& perk) {
            static const auto slow = [] {
                auto buff = std::make_shared<EnemySlowBuff>();
                buff->id = "buff_enemyslow";
                buff->existTime = 4;
                buff->slowK = 0.5f;
                buff->vfxPrefab = &kSlime;
                return buff;
            }();
            perk.buff = slow;
        });
}
}  // namespace perks

}  // namespace game
