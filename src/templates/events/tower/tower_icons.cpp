#include "templates/events/tower/tower_icons.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
using C = Contour;

void DrawTower(Drawing& d) {
    constexpr Color kStone = Color::Hex(0x7f86f0), kShade = Color::Hex(0x4a48a8),
                    kRoom = Color::Hex(0xffd98a);
    constexpr Color kCloud = Color::Hex(0xd9ccff), kBolt = Color::Hex(0x8fe9ff);
    for (const Vec2 at : {Vec2{22, 70}, Vec2{36, 77}, Vec2{78, 72}, Vec2{64, 79}})
        d.Fill(C::Circle(at.x, at.y, 13), kCloud, Color::Hex(0x9a86e0));
    d.Fill(C::Polygon({{32, 6}, {68, 6}, {64, 74}, {36, 74}}, 2), kStone, kShade);
    for (int floor = 0; floor < 4; ++floor) {
        const float y = 12 + 15 * static_cast<float>(floor);
        d.Fill(C::RoundRect(38, y, 17, 10, 2), floor == 1 ? kBolt : kRoom, Color::Hex(0xff9a6b));
        d.Fill(C::RoundRect(58, y - 1, 6, 12, 2), kNight);
        d.Fill(C::RoundRect(31, y - 4, 38, 3, 1), kWhite);
    }
    d.Fill(C::Polygon({{30, 74}, {70, 74}, {56, 84}, {44, 84}}, 1), Color::Hex(0xffc93a),
           Color::Hex(0xe08a3c));
    d.Fill(C::Circle(50, 88, 7), kWhite, kBolt);
    for (const bool right : {false, true}) {
        const C bolt = C::Polygon({{36, 92}, {20, 84}, {25, 81}, {10, 68}, {30, 79}, {25, 82}}, 0.5f);
        d.Fill(right ? bolt.Mirrored() : bolt, kWhite, kBolt);
    }
    d.Rim(4, kInk);
}
}  // namespace

std::string_view TowerIcon() {
    if (!Icons::Has("storm_tower")) Icons::Register("storm_tower", DrawTower);
    return "storm_tower";
}

}  // namespace game
