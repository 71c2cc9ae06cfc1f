#include "templates/events/chests/chest_icons.h"

#include "engine/canvas/drawing.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
using C = Contour;
constexpr float kRimWidth = 5;
constexpr Color kShine{1, 1, 1, 0.45f};

void DrawBox(Drawing& d, const ChestColors& c) {
    d.Fill(C::RoundRect(8, 10, 84, 46, 7), c.wood, c.dark);
    for (const float x : {16.0f, 74.0f}) d.Fill(C::RoundRect(x, 10, 10, 44, 2), c.metal, c.darkMetal);
    if (c.isRich) d.Fill(C::RoundRect(8, 10, 84, 9, 3), c.metal, c.darkMetal);
}

C Lid() {
    return C()
        .MoveTo(8, 54)
        .LineTo(8, 64)
        .CurveTo(8, 82, 20, 90, 34, 90)
        .LineTo(66, 90)
        .CurveTo(80, 90, 92, 82, 92, 64)
        .LineTo(92, 54)
        .Close();
}

void DrawLock(Drawing& d, const ChestColors& c) {
    d.Fill(C::RoundRect(36, 34, 28, 32, 8), c.metal, c.darkMetal);
    d.Fill(C::Polygon({{50, 62}, {60, 50}, {50, 38}, {40, 50}}, 2), kWhite, c.gem);
}
}  // namespace

void DrawClosedChest(Drawing& d, const ChestColors& c) {
    DrawBox(d, c);
    d.Fill(Lid(), c.lid, c.wood);
    d.Clip(Lid());
    for (const float x : {16.0f, 74.0f}) d.Fill(C::RoundRect(x, 50, 10, 45, 2), c.metal, c.darkMetal);
    d.EndClip();
    d.Stroke(C().MoveTo(30, 82).LineTo(58, 82), 5, kShine);
    d.Fill(C::RoundRect(6, 49, 88, 10, 3), c.metal, c.darkMetal);
    if (c.isRich)
        for (const float x : {21.0f, 79.0f}) d.Fill(C::Circle(x, 70, 5.5f), kWhite, c.gem);
    DrawLock(d, c);
    d.Rim(kRimWidth, kInk);
}

void DrawOpenChest(Drawing& d, const ChestColors& c) {
    // The open lid leans back and shows its inside.
    d.Fill(C::RoundRect(10, 56, 80, 38, 16), c.lid, c.wood);
    d.Fill(C::RoundRect(17, 58, 66, 28, 10), c.dark, kInk);
    DrawBox(d, c);
    d.Fill(C::RoundRect(6, 48, 88, 11, 3), c.metal, c.darkMetal);
    d.Rim(kRimWidth, kInk);
}

}  // namespace game
