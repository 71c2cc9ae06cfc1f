#include "templates/road/locations/location_icons.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
using C = Contour;

void DrawOffice(Drawing& d) {
    constexpr Color kWall = Color::Hex(0x8FB4FF), kShade = Color::Hex(0x4A66C8),
                    kWindow = Color::Hex(0xFFE28A);
    d.Fill(C::RoundRect(58, 8, 32, 52, 3), kShade, Color::Hex(0x33489A));
    d.Fill(C::RoundRect(14, 8, 48, 82, 4), kWall, kShade);
    d.Fill(C::RoundRect(28, 90, 20, 5, 2), kShade);
    for (int row = 0; row < 5; ++row)
        for (int column = 0; column < 3; ++column) {
            const auto x = 20 + 13 * static_cast<float>(column), y = 28 + 12 * static_cast<float>(row);
            d.Fill(C::RoundRect(x, y, 9, 7, 1), (row + column) % 3 ? kWindow : kNight);
        }
    for (int row = 0; row < 3; ++row)
        d.Fill(C::RoundRect(68, 20 + 12 * static_cast<float>(row), 15, 7, 1), row == 1 ? kWindow : kNight);
    d.Fill(C::RoundRect(32, 8, 13, 14, 2), kNight);
    d.Rim(5, kInk);
}

void DrawIceBase(Drawing& d) {
    constexpr Color kIce = Color::Hex(0xE8FAFF), kCold = Color::Hex(0x7CC4F0);
    d.Fill(C::Polygon({{6, 12}, {26, 62}, {48, 12}}, 3), kCold, Color::Hex(0x4A8CD0));
    d.Fill(C::Polygon({{19, 46}, {26, 62}, {33, 46}, {26, 51}}), kWhite);
    d.Clip(C::RoundRect(0, 12, 100, 88, 0));
    d.Fill(C::Circle(58, 14, 37), kIce, kCold);
    d.EndClip();
    d.Stroke(C().MoveTo(30, 37).LineTo(86, 37), 3, kCold);
    d.Stroke(C().MoveTo(58, 51).LineTo(58, 84), 4, kSlate);
    d.Fill(C::Polygon({{58, 84}, {82, 76}, {58, 68}}, 2), kRedKey.top, kRedKey.below);
    d.Fill(C().MoveTo(46, 12).LineTo(46, 24).CurveTo(46, 36, 70, 36, 70, 24).LineTo(70, 12).Close(), kNight);
    d.Fill(C::RoundRect(6, 6, 88, 8, 4), kWhite, Color::Hex(0xBFE4F8));
    d.Rim(5, kInk);
}

void DrawShip(Drawing& d) {
    d.Shrink(0.92f);
    constexpr Color kDeck = Color::Hex(0xFFF6E4), kShade = Color::Hex(0xD9C8C0),
                    kFunnel = Color::Hex(0xE8503F);
    constexpr Color kSea = Color::Hex(0x3FC4D8);
    d.Fill(C::Polygon({{56, 62}, {74, 62}, {71, 90}, {58, 90}}, 2), kFunnel, Color::Hex(0xA8322C));
    d.Fill(C::RoundRect(57, 78, 16, 6, 0), kWhite);
    d.Fill(C::RoundRect(30, 50, 52, 16, 3), kDeck, kShade);
    for (int window = 0; window < 5; ++window)
        d.Fill(C::Circle(37 + 9.5f * static_cast<float>(window), 58, 3), kNight);
    d.Fill(C::Polygon({{4, 50}, {96, 50}, {84, 16}, {20, 16}}, 3), kWhite, kShade);
    d.Fill(C::Polygon({{15, 28}, {88, 28}, {84, 16}, {20, 16}}, 2), kFunnel, Color::Hex(0xA8322C));
    d.Fill(C::RoundRect(2, 6, 96, 14, 7), kSea, Color::Hex(0x1F93B4));
    d.Rim(5, kInk);
}
}  // namespace

void RegisterLocationIcons() {
    if (Icons::Has("location_office")) return;
    Icons::Register("location_office", DrawOffice);
    Icons::Register("location_ice_base", DrawIceBase);
    Icons::Register("location_ship", DrawShip);
}

}  // namespace game
