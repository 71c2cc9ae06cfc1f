#include "templates/ui/icons/hero_portrait.h"

#include <map>

#include "engine/canvas/drawing.h"
#include "templates/ui/widgets/look.h"

namespace game {
namespace {
using C = Contour;

enum class Head { Short, Long, Hood, Helmet, Beanie, Hat, Flames, Fries, Blob, Wild, Chick };
enum class Face { Eyes, Mask, Shades, ThreeLenses, Glasses, Covered, HalfMask, Moustache };

struct Portrait {
    Head head;
    Face face;
    Color suit;
    Color hair;    // or what is worn on the head
    Color accent;  // collar, band, lenses
    Color skin = Color::Hex(0xF4BF94);
};

const std::map<HeroType, Portrait>& Portraits() {
    static const std::map<HeroType, Portrait> portraits = {
        {HeroType::outfit_default,
         {Head::Short, Face::Mask, Color::Hex(0x16A5A0), Color::Hex(0x6B3A1F), Color::Hex(0xFF8A1F)}},
        {HeroType::outfit_agirl,
         {Head::Long, Face::Shades, Color::Hex(0x2D2F4A), Color::Hex(0xD24A2E), Color::Hex(0xFF5E9C)}},
        {HeroType::outfit_shadow,
         {Head::Hood, Face::Covered, Color::Hex(0x3A2D52), Color::Hex(0x4C3B6E), Color::Hex(0xE8305A)}},
        {HeroType::outfit_sleekhand,
         {Head::Hat, Face::Moustache, Color::Hex(0x7A2038), Color::Hex(0x2A2433), Color::Hex(0xFFD23F)}},
        {HeroType::outfit_trigoggle,
         {Head::Beanie, Face::ThreeLenses, Color::Hex(0x2F4A38), Color::Hex(0x26352C), Color::Hex(0x7CFF5A)}},
        {HeroType::outfit_duskcape,
         {Head::Hood, Face::Mask, Color::Hex(0x243A6B), Color::Hex(0x1D2C52), Color::Hex(0x6BE3FF)}},
        {HeroType::outfit_trooper,
         {Head::Helmet, Face::Eyes, Color::Hex(0x5F7041), Color::Hex(0x7C8F52), Color::Hex(0xC9D48A)}},
        {HeroType::outfit_imposter,
         {Head::Short, Face::HalfMask, Color::Hex(0xC22B3E), Color::Hex(0x1F1B2C), Color::Hex(0xFFFFFF)}},
        {HeroType::outfit_blaze,
         {Head::Flames, Face::Eyes, Color::Hex(0xE8481E), Color::Hex(0xFF9A1F), Color::Hex(0xFFE14D)}},
        {HeroType::outfit_snowy,
         {Head::Beanie, Face::Eyes, Color::Hex(0x3F8FE0), Color::Hex(0x8FD6FF), Color::Hex(0xFFFFFF)}},
        {HeroType::outfit_crispy,
         {Head::Fries, Face::Eyes, Color::Hex(0xB81E34), Color::Hex(0xFFD23F), Color::Hex(0xFFFFFF),
          Color::Hex(0xE8334A)}},
        {HeroType::outfit_hacker,
         {Head::Hood, Face::Glasses, Color::Hex(0x20283A), Color::Hex(0x2C3850), Color::Hex(0x4DFFB0)}},
        {HeroType::outfit_blackgoo,
         {Head::Blob, Face::Eyes, Color::Hex(0x14121F), Color::Hex(0x2A2540), Color::Hex(0xB98AFF),
          Color::Hex(0x1F1B30)}},
        {HeroType::outfit_zombie,
         {Head::Wild, Face::Eyes, Color::Hex(0x5A4A6B), Color::Hex(0x33422A), Color::Hex(0xD94A5A),
          Color::Hex(0x9CCB6B)}},
        {HeroType::outfit_yellowpip,
         {Head::Chick, Face::Eyes, Color::Hex(0x2F6BD8), Color::Hex(0xFFD21F), Color::Hex(0xFF8A1F),
          Color::Hex(0xFFE04A)}},
    };
    return portraits;
}

const Portrait& PortraitOf(HeroType hero) {
    const auto found = Portraits().find(hero);
    if (found == Portraits().end()) throw OutOfRangeError("hero");
    return found->second;
}

Color Darker(Color color) { return Lerp(color, kInk, 0.28f); }

// What lies behind the head.
void DrawBack(Drawing& d, const Portrait& p) {
    if (p.head == Head::Long) d.Fill(C::RoundRect(17, 14, 66, 74, 28), p.hair, Darker(p.hair));
    if (p.head == Head::Hood) d.Fill(C::RoundRect(16, 14, 68, 80, 33), p.hair, Darker(p.hair));
    if (p.head == Head::Flames)
        d.Fill(C::Polygon(
                   {{20, 46}, {18, 76}, {31, 68}, {34, 93}, {50, 76}, {64, 98}, {69, 70}, {84, 80}, {80, 46}},
                   5),
               p.accent, p.hair);
    if (p.head == Head::Fries)
        for (int i = 0; i < 6; ++i)
            d.Fill(C::RoundRect(24 + static_cast<float>(i) * 9, 50, 8, i % 2 ? 46.0f : 38.0f, 2), p.hair,
                   Color::Hex(0xF5A81F));
    if (p.head == Head::Wild)
        d.Fill(C::Polygon({{22, 50},
                           {14, 70},
                           {28, 74},
                           {26, 90},
                           {44, 82},
                           {56, 94},
                           {64, 80},
                           {82, 86},
                           {76, 68},
                           {86, 56}},
                          4),
               p.hair, Darker(p.hair));
    if (p.head == Head::Chick)
        for (const float turn : {-24.0f, 0.0f, 24.0f})
            d.Fill(C::RoundRect(46, 72, 8, 26, 4).Turned(turn, {50, 70}), p.hair, p.accent);
}

void DrawHeadwear(Drawing& d, const Portrait& p) {
    const C crown = C().MoveTo(24, 60).CurveTo(22, 94, 78, 94, 76, 60).Close();
    switch (p.head) {
        case Head::Short:
            d.Fill(C().MoveTo(24, 62).CurveTo(18, 96, 82, 98, 77, 60).CurveTo(66, 74, 42, 66, 34, 74).Close(),
                   p.hair, Darker(p.hair));
            return;
        case Head::Long:
            d.Fill(C().MoveTo(23, 56).CurveTo(18, 96, 82, 96, 77, 56).CurveTo(70, 78, 50, 80, 40, 76).Close(),
                   p.hair, Darker(p.hair));
            return;
        case Head::Hood:
            d.Stroke(C::RoundRect(25, 22, 50, 62, 25), 7, Darker(p.hair));
            return;
        case Head::Helmet:
            d.Fill(crown.Scaled(1.16f, {50, 62}), p.hair, Darker(p.hair));
            d.Fill(C::RoundRect(18, 58, 64, 9, 4), p.accent, p.hair);
            return;
        case Head::Beanie:
            d.Fill(C::Circle(50, 90, 8), p.accent);
            d.Fill(crown, p.hair, Darker(p.hair));
            d.Fill(C::RoundRect(21, 57, 58, 13, 6), Lerp(p.hair, kWhite, 0.35f), p.hair);
            return;
        case Head::Hat:
            d.Fill(C::RoundRect(29, 62, 42, 32, 6), Lerp(p.hair, kWhite, 0.15f), p.hair);
            d.Fill(C::RoundRect(29, 66, 42, 8, 0), p.accent);
            d.Fill(C::RoundRect(12, 59, 76, 9, 4), Lerp(p.hair, kWhite, 0.2f), p.hair);
            return;
        case Head::Fries:
            d.Fill(C::RoundRect(25, 56, 50, 8, 3), p.accent);
            return;
        case Head::Blob:
            d.Fill(C::Ellipse(40, 69, 8, 4.5f).Turned(-25, {40, 69}), Color{1, 1, 1, 0.35f});
            return;
        default:
            return;
    }
}

void DrawEyes(Drawing& d, Color white, Color pupil) {
    for (const float x : {39.0f, 61.0f}) {
        d.Fill(C::Ellipse(x, 50, 7, 8), white);
        d.Fill(C::Ellipse(x + 1, 49, 3.4f, 4.6f), pupil);
    }
}

void DrawFace(Drawing& d, const Portrait& p) {
    switch (p.face) {
        case Face::Mask:
            d.Fill(C::RoundRect(24, 41, 52, 18, 9), kInk);
            for (const float x : {39.0f, 61.0f}) d.Fill(C::Ellipse(x, 50, 6.5f, 5), kWhite);
            break;
        case Face::Shades:
            d.Fill(C::RoundRect(27, 43, 21, 15, 6)
                       .Add(C::RoundRect(52, 43, 21, 15, 6))
                       .Add(C::RoundRect(44, 52, 12, 4, 1)),
                   kInk);
            d.Stroke(C().MoveTo(32, 54).LineTo(40, 54), 3, Color{1, 1, 1, 0.6f});
            break;
        case Face::ThreeLenses:
            for (const Vec2 lens : {Vec2(38, 47), Vec2(62, 47), Vec2(50, 60)}) {
                d.Fill(C::Circle(lens.x, lens.y, 10.5f), kInk);
                d.Fill(C::Circle(lens.x, lens.y, 7), Lerp(p.accent, kWhite, 0.5f), p.accent);
            }
            break;
        case Face::Glasses:
            d.Fill(C::RoundRect(25, 42, 50, 16, 5), kInk);
            d.Fill(C::RoundRect(28, 45, 44, 10, 3), p.accent, Darker(p.accent));
            break;
        case Face::Covered:
            DrawEyes(d, kWhite, kInk);
            d.Fill(C::RoundRect(27, 18, 46, 24, 10), p.accent, Darker(p.accent));
            return;
        case Face::HalfMask:
            DrawEyes(d, kWhite, kInk);
            d.Clip(C::RoundRect(27, 20, 46, 52, 20));
            d.Fill(C::RoundRect(50, 10, 40, 70, 0), p.accent, Color::Hex(0xD5DBEE));
            d.EndClip();
            d.Fill(C::Ellipse(61, 50, 7, 5), kInk);
            break;
        case Face::Moustache:
            DrawEyes(d, kWhite, kInk);
            d.Fill(C().MoveTo(50, 38)
                       .CurveTo(40, 42, 32, 34, 30, 38)
                       .CurveTo(34, 28, 46, 28, 50, 34)
                       .CurveTo(54, 28, 66, 28, 70, 38)
                       .CurveTo(68, 34, 60, 42, 50, 38)
                       .Close(),
                   kInk);
            return;
        case Face::Eyes:
            DrawEyes(d, kWhite, p.head == Head::Blob ? p.accent : kInk);
            break;
    }
    if (p.head == Head::Chick) {
        d.Fill(C::Polygon({{40, 40}, {60, 40}, {50, 28}}, 3), p.accent);
    } else {
        d.Stroke(C().MoveTo(42, 32).CurveTo(46, 28, 54, 28, 59, 33), 3.5f, Lerp(p.skin, kInk, 0.65f));
    }
}
}  // namespace

void DrawHero(Drawing& d, HeroType hero, bool master) {
    Portrait p = PortraitOf(hero);
    if (master) p.suit = Color::Hex(0xF7B422);

    DrawBack(d, p);
    d.Fill(C::RoundRect(12, -20, 76, 44, 20), p.suit, Darker(p.suit));
    d.Fill(C::Polygon({{36, 24}, {64, 24}, {50, 6}}, 3), master ? kWhite : p.accent);
    d.Fill(C::RoundRect(25, 20, 50, 58, 22), p.skin, Lerp(p.skin, kInk, 0.12f));
    DrawHeadwear(d, p);
    DrawFace(d, p);
    if (master) d.Fill(C::Star(80, 16, 5, 15, 7, 2), Color::Hex(0xFFF08A), Color::Hex(0xF59B16));
    d.Rim(4.5f, kInk);
}

void DrawHeroShard(Drawing& d, HeroType hero) {
    const Portrait& p = PortraitOf(hero);
    const Color light = Lerp(p.suit, kWhite, 0.45f);
    const C crystal = C::Polygon({{56, 94}, {80, 62}, {58, 8}, {26, 38}, {30, 72}}, 4);
    d.Fill(crystal, light, p.suit);
    d.Clip(crystal);
    d.Fill(C::Polygon({{56, 94}, {80, 62}, {52, 58}, {30, 72}}), Lerp(p.accent, kWhite, 0.5f), p.accent);
    d.Fill(C::Polygon({{80, 62}, {52, 58}, {58, 8}}), Darker(p.suit));
    d.EndClip();
    d.Rim(4.5f, kInk);
}

}  // namespace game
