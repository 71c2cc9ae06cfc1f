#include "templates/ui/icons/enemy_portraits.h"

#include "engine/canvas/icons.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/player/heroes/portrait.h"

// The enemies' portraits. Their colours and hats are taken from the enemies' looks in the level.
namespace game {
namespace {

HeroColors ColorsOf(const FigureStyle& style) {
    const bool wearsHat = style.headgear != Headgear::None && style.headgear != Headgear::Headband;
    return {.suit = style.top,
            .hair = wearsHat ? style.headgearColor : style.hairColor,
            .accent = style.accent,
            .skin = style.skin};
}

// A cap: a band with a badge, and a peak with its shadow on the brows.
void Cap(Drawing& d, const HeroColors& c) {
    d.Fill(Contour::RoundRect(18, 66, 64, 26, 12), c.hair, portrait::Darker(c.hair));
    d.Fill(Contour::RoundRect(22, 58, 56, 11, 5), portrait::Darker(portrait::Darker(c.hair)));
    d.Fill(Contour::Star(50, 78, 5, 8, 4, 1), c.accent);
}

void Helmet(Drawing& d, const HeroColors& c) {
    d.Fill(Contour().MoveTo(18, 52).CurveTo(14, 102, 86, 102, 82, 52).Close(), c.hair,
           portrait::Darker(c.hair));
    d.Fill(Contour::RoundRect(26, 54, 48, 10, 4), portrait::Darker(c.hair));
}

void DrawHeadgear(Drawing& d, const FigureStyle& style, const HeroColors& c) {
    switch (style.headgear) {
        case Headgear::None:
        case Headgear::Headband:
            if (style.hair != Hair::None) portrait::ShortHair(d, c);
            break;
        case Headgear::Beanie:
            portrait::Beanie(d, c);
            break;
        case Headgear::Cap:
        case Headgear::PeakedCap:
            Cap(d, c);
            break;
        case Headgear::Helmet:
        case Headgear::HardHat:
            Helmet(d, c);
            break;
        case Headgear::Hood:
            portrait::HoodRim(d, c);
            break;
        case Headgear::WideHat:
            portrait::WideHat(d, c);
            break;
    }
    if (style.headgear == Headgear::Headband)
        d.Fill(Contour::RoundRect(22, 62, 56, 9, 3), style.headgearColor);
}

void DrawFace(Drawing& d, const FigureStyle& style, const HeroColors& c) {
    switch (style.face) {
        case Face::EyeMask:
            return portrait::Mask(d, c);
        case Face::Sunglasses:
        case Face::Visor:
            return portrait::Shades(d, c);
        case Face::Gaiter:
            return portrait::Covered(d, c);
        default:
            portrait::Face(d, c);
    }
    if (style.face != Face::Moustache && style.face != Face::Beard) return;
    d.Fill(Contour::RoundRect(33, 34, 34, 8, 4), style.hairColor);
    if (style.face == Face::Beard) d.Fill(Contour::RoundRect(29, 17, 42, 14, 7), style.hairColor);
}

void DrawBrows(Drawing& d, Color color) {
    const Contour brow = Contour::Polygon({{27, 65}, {47, 56}, {47, 61}, {28, 71}}, 2);
    d.Fill(brow, color);
    d.Fill(brow.Mirrored(), color);
}

void DrawEnemy(Drawing& d, const FigureStyle& style) {
    const HeroColors c = ColorsOf(style);
    portrait::MakeRoomForHats(d);
    if (style.headgear == Headgear::Hood) portrait::Hood(d, c);
    d.Fill(Contour::RoundRect(12, -20, 76, 44, 20), c.suit, portrait::Darker(c.suit));
    d.Fill(Contour::Polygon({{36, 24}, {64, 24}, {50, 6}}, 3), c.accent);
    d.Fill(Contour::RoundRect(25, 20, 50, 58, 22), c.skin, Lerp(c.skin, kInk, 0.12f));
    DrawHeadgear(d, style, c);
    DrawFace(d, style, c);
    if (style.stern) DrawBrows(d, portrait::Darker(style.hairColor));
    d.Rim(4.5f, kInk);
}

}  // namespace

void RegisterEnemyPortraits() {
    for (const EnemyKind* kind : EnemyKinds())
        if (kind->style && !Icons::Has(kind->id))
            Icons::Register(kind->id, [kind](Drawing& d) { DrawEnemy(d, *kind->style); });
    Icons::Register("enemy", [](Drawing& d) { DrawEnemy(d, *FindEnemyKind("enemy_johnny")->style); });
}

}  // namespace game
