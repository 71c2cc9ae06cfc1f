#include "templates/ui/icons/game_icons.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "templates/ui/icons/boss_portraits.h"
#include "templates/ui/icons/enemy_portraits.h"
#include "templates/ui/icons/hero_portrait.h"
#include "templates/widgets/look.h"

namespace game {
namespace {

void DrawWheel(Drawing& d) {
    constexpr Color kSectors[] = {Color::Hex(0xFFD23F), Color::Hex(0xF5405E), Color::Hex(0x2A8CF0),
                                  Color::Hex(0x9BEF5A)};
    d.Shrink(0.93f);
    d.Fill(Contour::Circle(50, 47, 43), Color::Hex(0xF59B16), Color::Hex(0xB8640F));
    d.Clip(Contour::Circle(50, 47, 36));
    for (int i = 0; i < 8; ++i)
        d.Fill(Contour::Polygon({{50, 47}, {33, 93}, {67, 93}}).Turned(static_cast<float>(i) * 45, {50, 47}),
               kSectors[i % 4]);
    d.EndClip();
    d.Fill(Contour::Circle(50, 47, 10), kWhite, Color::Hex(0xC6D0E8));
    d.Fill(Contour::Polygon({{38, 98}, {62, 98}, {50, 74}}, 4), Color::Hex(0xFF7A8E), Color::Hex(0xB81E44));
    d.Rim(5, kInk);
}

void DrawSnowflake(Drawing& d) {
    d.Shrink(0.96f);
    for (int i = 0; i < 6; ++i) {
        const float turn = static_cast<float>(i) * 60;
        d.Stroke(Contour().MoveTo(50, 50).LineTo(50, 92).Turned(turn), 9, Color::Hex(0xC4F2FF));
        d.Stroke(Contour().MoveTo(38, 86).LineTo(50, 72).LineTo(62, 86).Turned(turn), 7, kWhite);
    }
    d.Rim(5, kInk);
}

// The icon of a hero whom the player doesn't know yet.
void DrawAnyHero(Drawing& d) {
    constexpr Color kLight = Color::Hex(0xC79BFF), kDeep = Color::Hex(0x7A3FE0);
    d.Fill(Contour::RoundRect(10, -20, 80, 50, 26), kLight, kDeep);
    d.Fill(Contour::RoundRect(24, 20, 52, 72, 26), kLight, kDeep);
    d.Stroke(Contour().MoveTo(37, 66).CurveTo(38, 86, 64, 84, 63, 66).CurveTo(62, 56, 50, 56, 50, 44), 9,
             kWhite);
    d.Fill(Contour::Circle(50, 31, 5.5f), kWhite);
    d.Rim(5, kInk);
}
}  // namespace

void RegisterGameIcons() {
    if (Icons::Has("wheel")) return;
    for (const HeroType hero : HeroTypeExtensions::All()) {
        if (hero == kNoHero) continue;
        const std::string id = HeroTypeExtensions::GetId(hero);
        Icons::Register(id, [=](Drawing& d) { DrawHero(d, hero, false); });
        Icons::Register(id + "_master", [=](Drawing& d) { DrawHero(d, hero, true); });
        Icons::Register(id + "_shard", [=](Drawing& d) { DrawHeroShard(d, hero); });
    }
    RegisterBossPortraits();
    RegisterEnemyPortraits();
    Icons::Register("any_hero", DrawAnyHero);
    Icons::Register("snowflake", DrawSnowflake);
    Icons::Register("wheel", DrawWheel);
}

}  // namespace game
