#include "engine/canvas/engine_icons.h"

#include "engine/canvas/drawing.h"

namespace engine {

Contour HeartShape() {
    return Contour()
        .MoveTo(50, 12)
        .CurveTo(20, 34, 8, 48, 8, 65)
        .CurveTo(8, 80, 19, 89, 31, 89)
        .CurveTo(40, 89, 47, 84, 50, 77)
        .CurveTo(53, 84, 60, 89, 69, 89)
        .CurveTo(81, 89, 92, 80, 92, 65)
        .CurveTo(92, 48, 80, 34, 50, 12)
        .Close();
}

Contour ShieldShape() {
    return Contour()
        .MoveTo(50, 94)
        .CurveTo(62, 86, 76, 82, 88, 82)
        .CurveTo(90, 48, 80, 22, 50, 7)
        .CurveTo(20, 22, 10, 48, 12, 82)
        .CurveTo(24, 82, 38, 86, 50, 94)
        .Close();
}

namespace {

using C = Contour;

// One palette and one rim, so that the coloured icons look like one family.
constexpr Color kRim = Color::Hex(0x1B2142);
constexpr Color kGold = Color::Hex(0xFFD23F), kDarkGold = Color::Hex(0xF59B16),
                kBronze = Color::Hex(0xB8640F);
constexpr Color kSky = Color::Hex(0x6BE3FF), kBlue = Color::Hex(0x2A8CF0), kDeepBlue = Color::Hex(0x1B55B8);
constexpr Color kPink = Color::Hex(0xFF8FC8), kRed = Color::Hex(0xF5405E), kDarkRed = Color::Hex(0xB81E44);
constexpr Color kLime = Color::Hex(0x9BEF5A), kGreen = Color::Hex(0x2FB457),
                kDarkGreen = Color::Hex(0x14803F);
constexpr Color kLilac = Color::Hex(0xC79BFF), kViolet = Color::Hex(0x7A3FE0);
constexpr Color kSilver = Color::Hex(0xDDE5F5), kSteel = Color::Hex(0x8E9BBE), kDark = Color::Hex(0x3A4470);
constexpr Color kShine{1, 1, 1, 0.55f};
constexpr float kRimWidth = 5;

void Finish(Drawing& d) { d.Rim(kRimWidth, kRim); }

// --- coloured

void Coin(Drawing& d) {
    d.Fill(C::Circle(50, 47, 41), kBronze);
    d.Fill(C::Circle(50, 52, 41), kGold, kDarkGold);
    d.Fill(C::Circle(50, 52, 31), kDarkGold, kBronze);
    d.Fill(C::Circle(50, 51, 29), kGold, kDarkGold);
    d.Fill(C::RoundRect(44, 34, 12, 36, 5), Color::Hex(0xFFF3B0), kGold);
    d.Stroke(C().MoveTo(22, 62).CurveTo(25, 74, 34, 82, 46, 85), 5, kShine);
    Finish(d);
}

void Token(Drawing& d) {
    const C hexagon = C::Polygon({{50, 93}, {87, 72}, {87, 31}, {50, 10}, {13, 31}, {13, 72}}, 10);
    d.Fill(hexagon.Moved(0, -3), kDeepBlue);
    d.Fill(hexagon.Moved(0, 1), kSky, kBlue);
    d.Fill(hexagon.Scaled(0.72f, {50, 52}), kBlue, kDeepBlue);
    d.Fill(C::Star(50, 52, 5, 24, 12, 4), kWhite, Color::Hex(0xC4F2FF));
    Finish(d);
}

void Gem(Drawing& d) {
    const C stone = C::Polygon({{28, 86}, {72, 86}, {94, 60}, {50, 10}, {6, 60}}, 5);
    d.Fill(stone, kLime, kGreen);
    d.Clip(stone);
    d.Fill(C::Polygon({{28, 86}, {72, 86}, {66, 61}, {34, 61}}), Color::Hex(0xD6FFB0), kLime);
    d.Fill(C::Polygon({{0, 61}, {34, 61}, {50, 8}}), kGreen);
    d.Fill(C::Polygon({{100, 61}, {66, 61}, {50, 8}}), kDarkGreen);
    d.Fill(C::Polygon({{34, 61}, {66, 61}, {50, 8}}), Color::Hex(0x5FD65A), kGreen);
    d.Fill(C::Polygon({{26, 84}, {40, 84}, {33, 66}, {18, 66}}), kShine);
    d.EndClip();
    Finish(d);
}

// Draws one thing several times, the hindmost first.
void Pile(Drawing& d, void (*draw)(Drawing&), float size, std::initializer_list<Vec2> places) {
    Drawing one(static_cast<int>(static_cast<float>(d.Pixels()) * size));
    draw(one);
    for (const Vec2 place : places) d.Add(one, place);
}
void Handful(Drawing& d, void (*draw)(Drawing&)) {
    Pile(d, draw, 0.54f, {{50, 72}, {27, 46}, {73, 46}, {50, 28}});
}
void Heap(Drawing& d, void (*draw)(Drawing&)) {
    Pile(d, draw, 0.4f,
         {{49, 79},
          {37, 66},
          {64, 67},
          {26, 52},
          {51, 56},
          {76, 51},
          {36, 40},
          {63, 41},
          {21, 27},
          {80, 27},
          {41, 23},
          {61, 22}});
}

void Coins(Drawing& d) { Handful(d, Coin); }
void Tokens(Drawing& d) { Handful(d, Token); }
void Gems(Drawing& d) { Handful(d, Gem); }
void CoinHeap(Drawing& d) { Heap(d, Coin); }
void TokenHeap(Drawing& d) { Heap(d, Token); }

void Key(Drawing& d) {
    const C key = C().Add(C::RoundRect(40, 10, 13, 50, 4))
                      .Add(C::RoundRect(53.2f, 12, 17, 11, 3))
                      .Add(C::RoundRect(53.2f, 29, 13, 10, 3));
    d.Fill(key, kDarkGold, kBronze);
    d.Fill(C::Circle(47, 70, 23).Hole(C::Circle(47, 70, 9)), kGold, kDarkGold);
    d.Fill(key.Moved(-1.5f, 1.5f), kGold, kDarkGold);
    d.Stroke(C().MoveTo(31, 72).CurveTo(32, 80, 38, 86, 46, 87), 4, kShine);
    Finish(d);
}

void Heart(Drawing& d) {
    const C heart = HeartShape();
    d.Fill(heart, Color::Hex(0xFF7A8E), kDarkRed);
    d.Fill(heart.Scaled(0.9f, {50, 60}), Color::Hex(0xFF6B83), kRed);
    d.Stroke(C().MoveTo(19, 64).CurveTo(19, 73, 24, 79, 31, 80), 7, kShine);
    Finish(d);
}

void Star(Drawing& d) {
    const C star = C::Star(50, 48, 5, 46, 24, 7);
    d.Fill(star, kDarkGold, kBronze);
    d.Fill(star.Scaled(0.9f, {50, 50}).Moved(0, 2), Color::Hex(0xFFF08A), kDarkGold);
    d.Fill(C::Polygon({{50, 82}, {40, 60}, {24, 57}, {38, 55}, {50, 52}}, 3), kShine);
    Finish(d);
}

void Shard(Drawing& d) {
    const C crystal = C::Polygon({{56, 94}, {80, 62}, {58, 8}, {26, 38}, {30, 72}}, 4);
    d.Fill(crystal, kLilac, kViolet);
    d.Clip(crystal);
    d.Fill(C::Polygon({{56, 94}, {80, 62}, {52, 58}, {30, 72}}), Color::Hex(0xE8D4FF), kLilac);
    d.Fill(C::Polygon({{80, 62}, {52, 58}, {58, 8}}), Color::Hex(0x5A27B8));
    d.EndClip();
    Finish(d);
}

void Tag(Drawing& d) {
    d.Stroke(C().MoveTo(34, 72).CurveTo(30, 96, 62, 100, 62, 76), 5, kSteel);
    d.Fill(C::RoundRect(18, 10, 64, 66, 18), kSilver, kSteel);
    d.Fill(C::RoundRect(26, 18, 48, 50, 12), kWhite, kSilver);
    d.Fill(C::Circle(50, 66, 6), kDark);
    for (const float y : {48.0f, 37.0f, 26.0f}) d.Fill(C::RoundRect(34, y, y < 30 ? 18 : 32, 6, 3), kSteel);
    Finish(d);
}

void Ticket(Drawing& d) {
    d.Fill(C::RoundRect(9, 28, 82, 44, 7).Turned(-12), kPink, kRed);
    for (const float x : {9.0f, 91.0f}) d.Erase(C::Circle(x, 50, 8).Turned(-12));
    for (const float y : {33.0f, 42.0f, 51.0f, 60.0f})
        d.Fill(C::RoundRect(66, y, 4, 6, 2).Turned(-12), Color{1, 1, 1, 0.7f});
    d.Fill(C::Star(39, 50, 5, 16, 7.5f, 3).Turned(-12), kWhite);
    Finish(d);
}

void Chest(Drawing& d) {
    d.Fill(C::RoundRect(8, 12, 84, 46, 7), Color::Hex(0xB5622B), Color::Hex(0x7A3A18));
    d.Fill(C().MoveTo(8, 54)
               .LineTo(8, 64)
               .CurveTo(8, 82, 20, 88, 34, 88)
               .LineTo(66, 88)
               .CurveTo(80, 88, 92, 82, 92, 64)
               .LineTo(92, 54)
               .Close(),
           Color::Hex(0xE58A3C), Color::Hex(0xB5622B));
    d.Fill(C::RoundRect(8, 49, 84, 9, 2), kGold, kDarkGold);
    for (const float x : {16.0f, 74.0f}) d.Fill(C::RoundRect(x, 12, 10, 75, 2), kGold, kBronze);
    d.Fill(C::RoundRect(38, 36, 24, 28, 7), Color::Hex(0xFFF08A), kDarkGold);
    d.Fill(C::Circle(50, 52, 4.5f), kRim);
    d.Fill(C::RoundRect(48, 41, 4, 8, 1), kRim);
    Finish(d);
}

void Shield(Drawing& d) {
    d.Fill(ShieldShape(), kSilver, kSteel);
    const C inner = ShieldShape().Scaled(0.78f, {50, 52});
    d.Fill(inner, kSky, kBlue);
    d.Clip(inner);
    d.Fill(C::RoundRect(50, 0, 50, 100, 0), Color{0.06f, 0.2f, 0.6f, 0.35f});
    d.EndClip();
    Finish(d);
}

void Skull(Drawing& d) {
    d.Fill(C::RoundRect(28, 10, 44, 34, 9), kSilver, kSteel);
    d.Fill(C::Ellipse(50, 57, 41, 35), kWhite, Color::Hex(0xC6D0E8));
    for (const float x : {33.0f, 67.0f}) d.Fill(C::Ellipse(x, 51, 11.5f, 13), kRim);
    d.Fill(C::Polygon({{50, 41}, {56, 30}, {44, 30}}, 2), kRim);
    for (const float x : {40.0f, 50.0f, 60.0f}) d.Fill(C::RoundRect(x - 1.6f, 10, 3.2f, 12, 1), kRim);
    Finish(d);
}

void Clock(Drawing& d) {
    d.Fill(C::RoundRect(43, 82, 14, 12, 4), kSteel);
    d.Fill(C::Circle(50, 47, 41), Color::Hex(0xFF7A6B), kDarkRed);
    d.Fill(C::Circle(50, 47, 31), kWhite, kSilver);
    d.Stroke(C().MoveTo(50, 66).LineTo(50, 47).LineTo(63, 39), 7, kRim);
    Finish(d);
}

void Lock(Drawing& d) {
    d.Stroke(C().MoveTo(30, 52).LineTo(30, 66).CurveTo(30, 92, 70, 92, 70, 66).LineTo(70, 52), 12, kSteel);
    d.Stroke(C().MoveTo(28, 56).LineTo(28, 67).CurveTo(29, 88, 50, 89, 56, 87), 4, kSilver);
    d.Fill(C::RoundRect(14, 10, 72, 50, 11), kGold, kDarkGold);
    d.Fill(C::Circle(50, 38, 8), kRim);
    d.Fill(C::Polygon({{46, 33}, {54, 33}, {57, 19}, {43, 19}}, 2), kRim);
    Finish(d);
}

void Crown(Drawing& d) {
    d.Fill(C::Polygon({{14, 22}, {86, 22}, {94, 74}, {69, 52}, {50, 88}, {31, 52}, {6, 74}}, 5), kGold,
           kDarkGold);
    d.Fill(C::RoundRect(14, 12, 72, 14, 5), kDarkGold, kBronze);
    d.Fill(C::Circle(50, 38, 7), Color::Hex(0xFF7A8E), kRed);
    for (const float x : {28.0f, 72.0f}) d.Fill(C::Circle(x, 36, 5), kSky, kBlue);
    Finish(d);
}

void Trophy(Drawing& d) {
    d.Stroke(C().MoveTo(28, 78).CurveTo(4, 80, 8, 50, 34, 48), 8, kDarkGold);
    d.Stroke(C().MoveTo(72, 78).CurveTo(96, 80, 92, 50, 66, 48), 8, kDarkGold);
    d.Fill(C::RoundRect(44, 20, 12, 26, 2), kDarkGold, kBronze);
    d.Fill(C::RoundRect(28, 9, 44, 14, 5), kDark);
    d.Fill(C().MoveTo(23, 90)
               .LineTo(77, 90)
               .CurveTo(78, 58, 68, 40, 50, 38)
               .CurveTo(32, 40, 22, 58, 23, 90)
               .Close(),
           Color::Hex(0xFFF08A), kDarkGold);
    d.Fill(C::Star(50, 67, 5, 14, 6.5f, 2), kBronze);
    Finish(d);
}

void Bolt(Drawing& d) {
    d.Fill(C::Polygon({{62, 94}, {20, 46}, {45, 46}, {36, 8}, {80, 58}, {54, 58}}, 4), Color::Hex(0xFFF08A),
           kDarkGold);
    Finish(d);
}

void Medkit(Drawing& d) {
    d.Stroke(C::RoundRect(34, 66, 32, 22, 7), 8, kSteel);
    d.Fill(C::RoundRect(8, 12, 84, 64, 12), kWhite, kSilver);
    d.Fill(C::RoundRect(42, 23, 16, 42, 4)
               .Add(C::RoundRect(29, 36, 13, 16, 4))
               .Add(C::RoundRect(58, 36, 13, 16, 4)),
           kRed);
    Finish(d);
}

void Cart(Drawing& d) {
    d.Shrink(0.96f);
    d.Stroke(C().MoveTo(8, 82).LineTo(22, 82).LineTo(32, 34).LineTo(78, 34), 8, kSilver);
    d.Fill(C::Polygon({{24, 74}, {92, 74}, {82, 42}, {32, 42}}, 5), kLime, kGreen);
    for (const float x : {40.0f, 72.0f}) d.Fill(C::Circle(x, 20, 8.5f), kSilver, kSteel);
    Finish(d);
}

void Film(Drawing& d) {
    d.Fill(C::RoundRect(8, 18, 84, 64, 13), kLilac, kViolet);
    d.Fill(C::Polygon({{40, 68}, {40, 32}, {70, 50}}, 6), kWhite);
    for (const float y : {26.0f, 46.0f, 66.0f})
        for (const float x : {15.0f, 78.0f}) d.Fill(C::RoundRect(x, y, 7, 8, 2), Color::Hex(0x3F1A86));
    Finish(d);
}

void Hand(Drawing& d) {
    const Color skin = kWhite, shade = Color::Hex(0xD4DDF2);
    d.Fill(C::RoundRect(33, 32, 15, 60, 7.5f), skin);
    d.Fill(C::RoundRect(47, 30, 14, 36, 7), skin, shade);
    d.Fill(C::RoundRect(60, 28, 13, 34, 6.5f), skin, shade);
    d.Fill(C::RoundRect(72, 26, 12, 31, 6), skin, shade);
    d.Fill(C::RoundRect(14, 26, 15, 36, 7.5f).Turned(-24, {22, 40}), skin, shade);
    d.Fill(C().MoveTo(33, 46)
               .LineTo(84, 44)
               .LineTo(84, 30)
               .CurveTo(84, 12, 74, 6, 58, 6)
               .CurveTo(42, 6, 34, 12, 28, 26)
               .Close(),
           skin, shade);
    for (const float x : {47.5f, 60.5f, 72.5f}) d.Fill(C::RoundRect(x - 1.2f, 38, 2.4f, 16, 1), kSteel);
    Finish(d);
}

void Gift(Drawing& d) {
    d.Stroke(C().MoveTo(50, 74).CurveTo(30, 100, 14, 82, 50, 74), 7, kDarkGold);
    d.Stroke(C().MoveTo(50, 74).CurveTo(70, 100, 86, 82, 50, 74), 7, kDarkGold);
    d.Fill(C::RoundRect(14, 8, 72, 52, 6), kPink, kRed);
    d.Fill(C::RoundRect(7, 54, 86, 20, 6), kPink, kRed);
    d.Fill(C::RoundRect(42, 8, 16, 66, 0), kGold, kDarkGold);
    Finish(d);
}

// --- white

void Play(Drawing& d) { d.Fill(C::Polygon({{22, 90}, {22, 10}, {90, 50}}, 12), kWhite); }
void Pause(Drawing& d) {
    for (const float x : {20.0f, 57.0f}) d.Fill(C::RoundRect(x, 12, 23, 76, 8), kWhite);
}
void Gear(Drawing& d) {
    for (int i = 0; i < 4; ++i)
        d.Fill(C::RoundRect(39, 4, 22, 92, 7).Turned(static_cast<float>(i) * 45), kWhite);
    d.Fill(C::Circle(50, 50, 34), kWhite);
    d.Erase(C::Circle(50, 50, 15));
}
void Arrow(Drawing& d) {
    d.Stroke(C().MoveTo(14, 50).LineTo(82, 50), 17, kWhite);
    d.Stroke(C().MoveTo(54, 80).LineTo(84, 50).LineTo(54, 20), 17, kWhite);
}
void Back(Drawing& d) { d.Stroke(C().MoveTo(64, 86).LineTo(30, 50).LineTo(64, 14), 20, kWhite); }
void Cross(Drawing& d) {
    d.Stroke(C().MoveTo(20, 20).LineTo(80, 80), 20, kWhite);
    d.Stroke(C().MoveTo(20, 80).LineTo(80, 20), 20, kWhite);
}
void Check(Drawing& d) { d.Stroke(C().MoveTo(15, 48).LineTo(40, 24).LineTo(85, 76), 19, kWhite); }
void Plus(Drawing& d) {
    d.Fill(C::RoundRect(12, 40, 76, 20, 8), kWhite);
    d.Fill(C::RoundRect(40, 12, 20, 76, 8), kWhite);
}
void Home(Drawing& d) {
    d.Stroke(C().MoveTo(10, 50).LineTo(50, 86).LineTo(90, 50), 12, kWhite);
    d.Fill(C::Polygon({{22, 10}, {78, 10}, {78, 48}, {50, 74}, {22, 48}}, 5), kWhite);
    d.Erase(C::RoundRect(41, 8, 18, 30, 4));
}
void Refresh(Drawing& d) {
    d.Stroke(C().MoveTo(79, 64)
                 .CurveTo(70, 84, 44, 90, 26, 74)
                 .CurveTo(6, 56, 12, 24, 38, 17)
                 .CurveTo(54, 13, 70, 19, 79, 33),
             13, kWhite);
    d.Fill(C::Polygon({{90, 88}, {90, 52}, {56, 60}}, 4), kWhite);
}
void Person(Drawing& d) {
    d.Fill(C::Circle(50, 70, 21), kWhite);
    d.Fill(C().MoveTo(10, 8).CurveTo(10, 34, 24, 44, 50, 44).CurveTo(76, 44, 90, 34, 90, 8).Close(), kWhite);
}
void Mission(Drawing& d) {
    d.Stroke(C::Circle(50, 50, 32), 11, kWhite);
    d.Fill(C::Circle(50, 50, 11), kWhite);
    for (int i = 0; i < 4; ++i)
        d.Fill(C::RoundRect(45, 72, 10, 24, 4).Turned(static_cast<float>(i) * 90), kWhite);
}
void Exit(Drawing& d) {
    d.Stroke(C().MoveTo(48, 86).LineTo(18, 86).LineTo(18, 14).LineTo(48, 14), 12, kWhite);
    d.Stroke(C().MoveTo(42, 50).LineTo(84, 50), 13, kWhite);
    d.Stroke(C().MoveTo(66, 70).LineTo(86, 50).LineTo(66, 30), 13, kWhite);
}
void Speaker(Drawing& d) {
    d.Fill(C::Polygon({{8, 64}, {26, 64}, {52, 86}, {52, 14}, {26, 36}, {8, 36}}, 5), kWhite);
}
void Sound(Drawing& d) {
    Speaker(d);
    d.Stroke(C().MoveTo(65, 66).CurveTo(73, 58, 73, 42, 65, 34), 9, kWhite);
    d.Stroke(C().MoveTo(78, 80).CurveTo(94, 64, 94, 36, 78, 20), 9, kWhite);
}
void SoundOff(Drawing& d) {
    Speaker(d);
    d.Stroke(C().MoveTo(66, 38).LineTo(90, 62), 10, kWhite);
    d.Stroke(C().MoveTo(66, 62).LineTo(90, 38), 10, kWhite);
}
void Phone(Drawing& d) {
    d.Fill(C::RoundRect(32, 10, 36, 80, 8), kWhite);
    d.Erase(C::RoundRect(38, 24, 24, 54, 2));
}
void Vibration(Drawing& d) {
    Phone(d);
    for (const float way : {-1.0f, 1.0f}) {
        d.Stroke(C().MoveTo(50 + way * 28, 66).LineTo(50 + way * 28, 34), 8, kWhite);
        d.Stroke(C().MoveTo(50 + way * 42, 58).LineTo(50 + way * 42, 42), 8, kWhite);
    }
}
void VibrationOff(Drawing& d) {
    Phone(d);
    d.Erase(C::RoundRect(-10, 38, 120, 24, 0).Turned(45));
    d.Stroke(C().MoveTo(16, 84).LineTo(84, 16), 10, kWhite);
}
void Question(Drawing& d) {
    d.Stroke(C().MoveTo(28, 66).CurveTo(28, 96, 74, 94, 72, 66).CurveTo(70, 50, 50, 52, 50, 34), 15, kWhite);
    d.Fill(C::Circle(50, 13, 9.5f), kWhite);
}
void Exclamation(Drawing& d) {
    d.Fill(C::Polygon({{36, 94}, {64, 94}, {59, 34}, {41, 34}}, 7), kWhite);
    d.Fill(C::Circle(50, 16, 11), kWhite);
}
// From 1 in the middle to 0 at the picture's edge.
float Nearness(Vec2 place) { return std::max(1 - glm::length(place - Vec2(50)) / 50, 0.0f); }
void Glow(Drawing& d) {
    d.Shine([](Vec2 place) {
        const float near = Nearness(place);
        return 1 - std::exp(-4 * near * near);
    });
}
void Ring(Drawing& d) { d.Stroke(C::Circle(50, 50, 44), 10, kWhite); }
void Rays(Drawing& d) {
    constexpr float kRays = 12, kSoftEdge = 0.09f;  // half the edge's width, in distances from ray to ray
    d.Shine([](Vec2 place) {
        const float near = Nearness(place);
        const float turn = std::atan2(place.x - 50, place.y - 50) / (2 * kPi) * kRays;
        const float aside = std::abs(turn - std::round(turn));  // 0 in the middle of a ray, 0.5 between two
        const float edge = kSoftEdge + 0.25f * near * near * near * near;  // softer where rays meet
        const float ray = glm::smoothstep(0.25f + edge, 0.25f - edge, aside);
        return ray * (1 - std::exp(-3 * std::pow(near, 1.5f)));
    });
}

}  // namespace

const std::vector<std::pair<std::string, IconDrawing>>& EngineIcons() {
    static const auto* icons =
        new std::vector<std::pair<std::string, IconDrawing>>{{"coin", Coin},
                                                             {"gem", Gem},
                                                             {"coins", Coins},
                                                             {"coin_heap", CoinHeap},
                                                             {"tokens", Tokens},
                                                             {"token_heap", TokenHeap},
                                                             {"gems", Gems},
                                                             {"token", Token},
                                                             {"key", Key},
                                                             {"heart", Heart},
                                                             {"star", Star},
                                                             {"shard", Shard},
                                                             {"tag", Tag},
                                                             {"ticket", Ticket},
                                                             {"chest", Chest},
                                                             {"shield", Shield},
                                                             {"skull", Skull},
                                                             {"clock", Clock},
                                                             {"lock", Lock},
                                                             {"crown", Crown},
                                                             {"trophy", Trophy},
                                                             {"bolt", Bolt},
                                                             {"medkit", Medkit},
                                                             {"cart", Cart},
                                                             {"film", Film},
                                                             {"hand", Hand},
                                                             {"gift", Gift},
                                                             {"play", Play},
                                                             {"pause", Pause},
                                                             {"gear", Gear},
                                                             {"back", Back},
                                                             {"arrow", Arrow},
                                                             {"cross", Cross},
                                                             {"check", Check},
                                                             {"plus", Plus},
                                                             {"home", Home},
                                                             {"refresh", Refresh},
                                                             {"person", Person},
                                                             {"mission", Mission},
                                                             {"exit", Exit},
                                                             {"sound", Sound},
                                                             {"sound_off", SoundOff},
                                                             {"vibration", Vibration},
                                                             {"vibration_off", VibrationOff},
                                                             {"question", Question},
                                                             {"exclamation", Exclamation},
                                                             {"glow", Glow},
                                                             {"ring", Ring},
                                                             {"rays", Rays}};
    return *icons;
}

}  // namespace engine
