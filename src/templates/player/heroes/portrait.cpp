#include "templates/player/heroes/portrait.h"

#include "engine/canvas/drawing.h"

namespace game::portrait {

void MakeRoomForHats(Drawing& d) { d.Shrink(0.97f, {50, 0}); }
Color Darker(Color color) { return Lerp(color, kInk, 0.28f); }
Contour Crown() { return Contour().MoveTo(24, 60).CurveTo(22, 94, 78, 94, 76, 60).Close(); }

void LongHair(Drawing& d, const HeroColors& c) {
    d.Fill(Contour::RoundRect(17, 14, 66, 74, 28), c.hair, Darker(c.hair));
}
void Hood(Drawing& d, const HeroColors& c) {
    d.Fill(Contour::RoundRect(16, 14, 68, 80, 33), c.hair, Darker(c.hair));
}
void HoodRim(Drawing& d, const HeroColors& c) {
    d.Stroke(Contour::RoundRect(25, 22, 50, 62, 25), 7, Darker(c.hair));
}
void ShortHair(Drawing& d, const HeroColors& c) {
    d.Fill(Contour().MoveTo(24, 62).CurveTo(18, 96, 82, 98, 77, 60).CurveTo(66, 74, 42, 66, 34, 74).Close(),
           c.hair, Darker(c.hair));
}
void Fringe(Drawing& d, const HeroColors& c) {
    d.Fill(Contour().MoveTo(23, 56).CurveTo(18, 96, 82, 96, 77, 56).CurveTo(70, 78, 50, 80, 40, 76).Close(),
           c.hair, Darker(c.hair));
}
void Beanie(Drawing& d, const HeroColors& c) {
    d.Fill(Crown(), c.hair, Darker(c.hair));
    d.Fill(Contour::RoundRect(21, 57, 58, 13, 6), Lerp(c.hair, kWhite, 0.35f), c.hair);
}
void WideHat(Drawing& d, const HeroColors& c) {
    d.Fill(Contour::RoundRect(25, 68, 50, 27, 11), Lerp(c.hair, kWhite, 0.15f), c.hair);
    d.Fill(Contour::RoundRect(25, 74, 50, 8, 0), c.accent);
    d.Fill(Contour::RoundRect(4, 65, 92, 10, 5), Lerp(c.hair, kWhite, 0.2f), c.hair);
}

void Eyes(Drawing& d, Color pupil) {
    for (const float x : {39.0f, 61.0f}) {
        d.Fill(Contour::Ellipse(x, 50, 7, 8), kWhite);
        d.Fill(Contour::Ellipse(x + 1, 49, 3.4f, 4.6f), pupil);
    }
}
void Mouth(Drawing& d, const HeroColors& c) {
    d.Stroke(Contour().MoveTo(42, 32).CurveTo(46, 28, 54, 28, 59, 33), 3.5f, Lerp(c.skin, kInk, 0.65f));
}
void Face(Drawing& d, const HeroColors& c) {
    Eyes(d, kInk);
    Mouth(d, c);
}
void Mask(Drawing& d, const HeroColors& c) {
    d.Fill(Contour::RoundRect(24, 41, 52, 18, 9), kInk);
    for (const float x : {39.0f, 61.0f}) d.Fill(Contour::Ellipse(x, 50, 6.5f, 5), kWhite);
    Mouth(d, c);
}
void Shades(Drawing& d, const HeroColors& c) {
    for (const float x : {27.0f, 52.0f}) d.Fill(Contour::RoundRect(x, 43, 21, 15, 6), kInk);
    d.Fill(Contour::RoundRect(44, 52, 12, 4, 1), kInk);
    d.Stroke(Contour().MoveTo(32, 54).LineTo(40, 54), 3, Color{1, 1, 1, 0.6f});
    Mouth(d, c);
}
void Covered(Drawing& d, const HeroColors& c) {
    Eyes(d, kInk);
    d.Fill(Contour::RoundRect(27, 18, 46, 24, 10), c.accent, Darker(c.accent));
}

}  // namespace game::portrait
