#include "templates/ui/icons/boss_portraits.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "templates/player/heroes/portrait.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
using C = Contour;

constexpr Color kGold = Color::Hex(0xFFC93C), kRed = Color::Hex(0xE8394A);
constexpr Color kIce = Color::Hex(0x8FE6FF), kGrey = Color::Hex(0xC9D2E6), kSkin = Color::Hex(0xF2B88C);

Color Darker(Color color) { return Lerp(color, kInk, 0.28f); }

void DrawHead(Drawing& d, Color suit, Color skin = kSkin) {
    d.Fill(C::RoundRect(8, -20, 84, 44, 20), suit, Darker(suit));
    d.Fill(C::RoundRect(23, 18, 54, 62, 22), skin, Lerp(skin, kInk, 0.14f));
}

// The eyes and angry brows of most bosses.
void DrawScowl(Drawing& d, Color brows) {
    for (const float x : {38.0f, 62.0f}) {
        d.Fill(C::Ellipse(x, 51, 7.5f, 7), kWhite);
        d.Fill(C::Circle(x < 50 ? x + 2 : x - 2, 50, 3.6f), kInk);
    }
    const C brow = C::Polygon({{24, 66}, {47, 56}, {47, 61}, {26, 73}}, 2);
    d.Fill(brow, brows);
    d.Fill(brow.Mirrored(), brows);
}

void DrawSneer(Drawing& d) { d.Stroke(C().MoveTo(39, 30).CurveTo(46, 36, 55, 34, 62, 27), 4, Darker(kRed)); }

C Moustache() {
    return C()
        .MoveTo(50, 40)
        .CurveTo(38, 44, 30, 34, 26, 40)
        .CurveTo(30, 26, 46, 28, 50, 35)
        .CurveTo(54, 28, 70, 26, 74, 40)
        .CurveTo(70, 34, 62, 44, 50, 40)
        .Close();
}

void DrawManager(Drawing& d) {  // slick hair and a tie
    DrawHead(d, Color::Hex(0x3A4468));
    d.Fill(C::Polygon({{34, 24}, {66, 24}, {50, 2}}, 2), kWhite);
    d.Fill(C::Polygon({{45, 20}, {55, 20}, {58, 0}, {42, 0}}, 2), kRed);
    d.Fill(C().MoveTo(22, 58).CurveTo(14, 98, 84, 102, 78, 56).CurveTo(72, 78, 52, 82, 30, 72).Close(), kGrey,
           Darker(kGrey));
    DrawScowl(d, Darker(kGrey));
    DrawSneer(d);
}

void DrawWatchman(Drawing& d) {  // a cap and a big moustache
    const Color cap = Color::Hex(0x2F57B0);
    DrawHead(d, cap);
    d.Fill(C::Star(78, 12, 5, 10, 5, 1), kGold);
    DrawScowl(d, kInk);
    d.Fill(Moustache(), Color::Hex(0x7A4528), kInk);
    d.Fill(C().MoveTo(14, 76).CurveTo(18, 104, 82, 104, 86, 76).Close(), cap, Darker(cap));
    d.Fill(C::RoundRect(20, 66, 60, 12, 5), kInk);
    d.Fill(C::Star(50, 85, 5, 9, 4.5f, 1), kGold);
}

void DrawChairwoman(Drawing& d) {  // pearls and glasses
    const Color hair = Color::Hex(0x7B2F8F);
    d.Fill(C::Circle(50, 84, 14), hair, Darker(hair));
    d.Fill(C::Ellipse(50, 58, 36, 34), hair, Darker(hair));
    DrawHead(d, Color::Hex(0xC42B5C));
    for (int pearl = 0; pearl < 5; ++pearl)
        d.Fill(C::Circle(34 + 8 * static_cast<float>(pearl), pearl % 4 ? 14.0f : 18.0f, 5), kWhite, kGrey);
    d.Fill(C().MoveTo(21, 54)
               .CurveTo(16, 92, 84, 92, 79, 54)
               .CurveTo(74, 76, 60, 78, 50, 74)
               .CurveTo(40, 78, 26, 76, 21, 54)
               .Close(),
           hair, Darker(hair));
    DrawScowl(d, kInk);
    for (const float x : {38.0f, 62.0f}) d.Stroke(C::Ellipse(x, 49, 11, 10), 3.5f, kGold);
    d.Fill(C::Ellipse(50, 29, 9, 4), kRed);
}

void DrawForeman(Drawing& d) {  // a helmet with a lamp, and a beard against the cold
    const Color helmet = Color::Hex(0xFF8A2E), beard = Color::Hex(0xB5562B);
    DrawHead(d, Color::Hex(0x4A5A8C));
    d.Fill(C().MoveTo(21, 50).CurveTo(20, 6, 80, 6, 79, 50).CurveTo(70, 38, 30, 38, 21, 50).Close(), beard,
           Darker(beard));
    DrawScowl(d, beard);
    d.Fill(C::Ellipse(50, 29, 9, 4), kInk);
    d.Fill(C().MoveTo(18, 68).CurveTo(20, 104, 80, 104, 82, 68).Close(), helmet, Darker(helmet));
    d.Fill(C::RoundRect(12, 62, 76, 9, 4), Lerp(helmet, kWhite, 0.3f), helmet);
    d.Fill(C::Circle(50, 82, 10), kInk);
    d.Fill(C::Circle(50, 82, 7), Color::Hex(0xFFF6C8), kGold);
}

void DrawProfessor(Drawing& d) {  // frozen hair that stands on end
    d.Fill(C::Polygon({{22, 44},
                       {4, 60},
                       {20, 66},
                       {10, 86},
                       {32, 80},
                       {36, 99},
                       {50, 86},
                       {64, 99},
                       {68, 80},
                       {90, 86},
                       {80, 66},
                       {96, 60},
                       {78, 44}},
                      2),
           kWhite, kIce);
    DrawHead(d, kWhite, Color::Hex(0xBFDDF2));
    d.Fill(C::Polygon({{34, 24}, {66, 24}, {50, 2}}, 2), Color::Hex(0x2F7FD0));
    d.Fill(C::RoundRect(20, 52, 60, 7, 2), kInk);
    for (const float x : {37.0f, 63.0f}) {
        d.Fill(C::Circle(x, 53, 14), kInk);
        d.Fill(C::Circle(x, 53, 10), kWhite, Color::Hex(0x35C4F5));
    }
    d.Fill(C::RoundRect(36, 26, 28, 9, 3), kWhite);
    for (const float x : {43.0f, 50.0f, 57.0f}) d.Stroke(C().MoveTo(x, 26).LineTo(x, 35), 1.5f, kInk);
}

void DrawDriver(Drawing& d) {  // a fur cap and snow goggles
    const Color coat = Color::Hex(0xFFC21F), scarf = Color::Hex(0xFF6A1F);
    const Color cap = Color::Hex(0x8A5433), fur = Color::Hex(0xF3E7D2);
    DrawHead(d, coat);
    d.Fill(C::RoundRect(27, 10, 46, 14, 7), scarf, Darker(scarf));
    DrawSneer(d);
    d.Fill(C::RoundRect(23, 42, 54, 24, 11), kInk);
    d.Fill(C::RoundRect(28, 46, 44, 16, 7), kWhite, kIce);
    d.Fill(C().MoveTo(18, 68).CurveTo(18, 104, 82, 104, 82, 68).Close(), cap, Darker(cap));
    for (const float x : {10.0f, 74.0f}) d.Fill(C::RoundRect(x, 30, 16, 44, 8), fur, Darker(fur));
    d.Fill(C::RoundRect(14, 64, 72, 16, 8), fur, Darker(fur));
}

void DrawConductor(Drawing& d) {  // a red cap and white whiskers
    const Color coat = Color::Hex(0x14694C), cap = Color::Hex(0xD42A35);
    DrawHead(d, coat);
    for (const float x : {22.0f, 78.0f}) d.Fill(C::Star(x, 10, 5, 8, 4, 1), kGold);
    d.Fill(C().MoveTo(21, 52).CurveTo(14, 8, 86, 8, 79, 52).CurveTo(70, 40, 30, 40, 21, 52).Close(), kWhite,
           kGrey);
    DrawScowl(d, kGrey);
    d.Fill(C::Ellipse(50, 28, 9, 4), kInk);
    d.Fill(C().MoveTo(14, 76).CurveTo(18, 104, 82, 104, 86, 76).Close(), cap, Darker(cap));
    d.Fill(C::RoundRect(20, 66, 60, 12, 5), kInk);
    d.Fill(C::RoundRect(20, 75, 60, 4, 2), kGold);
}

void DrawAdmiral(Drawing& d) {  // a hat with much gold
    const Color coat = Color::Hex(0xFFF8EC), hat = Color::Hex(0x27406E);
    DrawHead(d, coat);
    for (const float x : {8.0f, 74.0f}) d.Fill(C::RoundRect(x, 12, 18, 10, 4), kGold, Darker(kGold));
    DrawScowl(d, kGrey);
    d.Fill(Moustache(), kWhite, kGrey);
    d.Fill(C().MoveTo(4, 68).CurveTo(20, 108, 80, 108, 96, 68).CurveTo(70, 80, 30, 80, 4, 68).Close(), hat,
           Darker(hat));
    d.Stroke(C().MoveTo(8, 70).CurveTo(30, 82, 70, 82, 92, 70), 4, kGold);
    d.Fill(C::Star(50, 88, 5, 8, 4, 1), kGold);
}

}  // namespace

void RegisterBossPortraits() {
    const auto add = [](const char* name, void (*draw)(Drawing&)) {
        Icons::Register(name, [draw](Drawing& d) {
            portrait::MakeRoomForHats(d);
            draw(d);
            d.Rim(4.5f, kInk);
        });
    };
    add("boss_manager", DrawManager);
    add("boss_watchman", DrawWatchman);
    add("boss_chairwoman", DrawChairwoman);
    add("boss_foreman", DrawForeman);
    add("boss_professor", DrawProfessor);
    add("boss_driver", DrawDriver);
    add("boss_conductor", DrawConductor);
    add("boss_admiral", DrawAdmiral);
}

}  // namespace game
