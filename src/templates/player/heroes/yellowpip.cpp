#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Block;

constexpr Color kYellow = Color::Hex(0xffd21f);

Mesh ChickHead() {
    const Color orange = Color::Hex(0xff8a1f);
    Mesh head = Mesh().Add(shapes::Cone(0.12f, 0, 0.2f, 6).Paint(orange), {0, 0.16f, 0.28f}, {90, 0, 0});
    for (const float lean : {-28.0f, 0.0f, 28.0f})
        head.Add(Block({0.08f, 0.26f, 0.08f}, 0.03f, lean == 0 ? orange : kYellow, {0.6f, 0.6f}),
                 {-lean * 0.003f, 0.54f, -0.02f}, {-12, 0, lean});
    return head;
}

Mesh Wings() {
    Mesh wings;
    for (const float side : {-1.0f, 1.0f})
        wings.Add(Block({0.1f, 0.3f, 0.22f}, 0.045f, kYellow, {1, 1}, {0.5f, 0.6f}),
                  {side * 0.2f, 0.08f, -0.2f}, {20, 0, side * 40});
    return wings;
}

void Comb(Drawing& d, const HeroColors& c) {
    for (const float turn : {-24.0f, 0.0f, 24.0f})
        d.Fill(Contour::RoundRect(46, 72, 8, 26, 4).Turned(turn, {50, 70}), c.hair, c.accent);
}

void Beak(Drawing& d, const HeroColors& c) {
    portrait::Eyes(d, kInk);
    d.Fill(Contour::Polygon({{40, 40}, {60, 40}, {50, 28}}, 3), c.accent);
}
}  // namespace

HeroKind Yellowpip() {
    return {.definition = {.heroType = HeroType::outfit_yellowpip,
                           .heroName = "YELLOWPIP",
                           .rarity = HeroSO::RarityType::Mythical,
                           .healthByUpgrades = HealthFrom(150, 5, 40),
                           .starsToAbilities = {Gives(1, "perk_speedup"), Offers(4, "weapon_hammer"),
                                                Offers(8, "weapon_potion"), Gives(14, "perk_freeze"),
                                                Gives(20, "upgrade_stomp"), Gives(30, "perk_extralife")}},
            .style = {.height = 0.8f,
                      .girth = 1.25f,
                      .skin = Color::Hex(0xffe04a),
                      .top = Color::Hex(0x2f6bd8),
                      .accent = Color::Hex(0xff8a1f),
                      .bottom = Color::Hex(0x2f6bd8),
                      .shoes = Color::Hex(0xff8a1f),
                      .gloves = Color::Hex(0xffd21f),
                      .hair = Hair::None,
                      .shortSleeves = true},
            .onHead = ChickHead,
            .onBack = Wings,
            .portrait = {.back = Comb, .face = Beak, .hair = kYellow}};
}

}  // namespace game::heroes
