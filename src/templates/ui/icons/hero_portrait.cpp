#include "templates/ui/icons/hero_portrait.h"

#include "engine/canvas/drawing.h"
#include "templates/player/heroes/heroes.h"
#include "templates/player/heroes/portrait.h"

namespace game {
namespace {
Color Chosen(Color color, Color otherwise) { return color == kClear ? otherwise : color; }

HeroColors ColorsOfHero(const HeroKind& hero) {
    const FigureStyle& style = hero.style;
    const bool wearsHat = style.headgear != Headgear::None && style.headgear != Headgear::Headband;
    return {.suit = style.top,
            .hair = Chosen(hero.portrait.hair, wearsHat ? style.headgearColor : style.hairColor),
            .accent = Chosen(hero.portrait.accent, style.accent),
            .skin = style.skin};
}
}  // namespace

void DrawHero(Drawing& d, HeroType hero, bool master) {
    const HeroKind& kind = KindOf(hero);
    const HeroPortrait& portrait = kind.portrait;
    HeroColors c = ColorsOfHero(kind);
    if (master) c.suit = Color::Hex(0xF7B422);

    portrait::MakeRoomForHats(d);
    if (portrait.back) portrait.back(d, c);
    d.Fill(Contour::RoundRect(12, -20, 76, 44, 20), c.suit, portrait::Darker(c.suit));
    d.Fill(Contour::Polygon({{36, 24}, {64, 24}, {50, 6}}, 3), master ? kWhite : c.accent);
    d.Fill(Contour::RoundRect(25, 20, 50, 58, 22), c.skin, Lerp(c.skin, kInk, 0.12f));
    if (portrait.headwear) portrait.headwear(d, c);
    (portrait.face ? portrait.face : portrait::Face)(d, c);
    if (master) d.Fill(Contour::Star(80, 16, 5, 15, 7, 2), Color::Hex(0xFFF08A), Color::Hex(0xF59B16));
    d.Rim(4.5f, kInk);
}

void DrawHeroShard(Drawing& d, HeroType hero) {
    const HeroColors c = ColorsOfHero(KindOf(hero));
    const Color light = Lerp(c.suit, kWhite, 0.45f);
    const Contour crystal = Contour::Polygon({{56, 94}, {80, 62}, {58, 8}, {26, 38}, {30, 72}}, 4);
    d.Fill(crystal, light, c.suit);
    d.Clip(crystal);
    d.Fill(Contour::Polygon({{56, 94}, {80, 62}, {52, 58}, {30, 72}}), Lerp(c.accent, kWhite, 0.5f),
           c.accent);
    d.Fill(Contour::Polygon({{80, 62}, {52, 58}, {58, 8}}), portrait::Darker(c.suit));
    d.EndClip();
    d.Rim(4.5f, kInk);
}

}  // namespace game
