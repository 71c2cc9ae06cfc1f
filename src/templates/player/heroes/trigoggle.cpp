#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Block;

constexpr Color kGreen = Color::Hex(0x7cff5a);

Mesh ThreeLenses() {
    Mesh goggles = Block({0.5f, 0.07f, 0.48f}, 0.03f, kInk).Move({0, 0.31f, -0.005f});
    for (const Vec3 place : {Vec3(-0.12f, 0.31f, 0.22f), Vec3(0.12f, 0.31f, 0.22f), Vec3(0, 0.46f, 0.17f)}) {
        const Vec3 tilt{place.x == 0 ? 48.0f : 70.0f, 0, 0};
        goggles.Add(shapes::Cylinder(0.115f, 0.14f, 14).Paint(kInk), place, tilt);
        goggles.Add(shapes::Cylinder(0.085f, 0.16f, 14).Paint(kGreen), place, tilt);
    }
    // A light at the back of the head, by which the hero is known from behind, too.
    return goggles.Add(Block({0.2f, 0.16f, 0.08f}, 0.03f, kGreen), {0, 0.33f, -0.24f});
}

void Goggles(Drawing& d, const HeroColors& c) {
    for (const Vec2 lens : {Vec2(38, 47), Vec2(62, 47), Vec2(50, 60)}) {
        d.Fill(Contour::Circle(lens.x, lens.y, 10.5f), kInk);
        d.Fill(Contour::Circle(lens.x, lens.y, 7), Lerp(c.accent, kWhite, 0.5f), c.accent);
    }
    portrait::Mouth(d, c);
}
}  // namespace

HeroKind Trigoggle() {
    return {.definition = {.heroType = HeroType::outfit_trigoggle,
                           .heroName = "TRIGOGGLE",
                           .rarity = HeroSO::RarityType::Rare,
                           .healthByUpgrades = HealthFrom(100, 12, 10),
                           .starsToAbilities = {Gives(1, "perk_jammer"), Offers(3, "weapon_knives"),
                                                Gives(5, "upgrade_dronebaton"), Gives(8, "perk_keyhack")}},
            .style = {.headgearColor = Color::Hex(0x2f4a38),
                      .top = Color::Hex(0x3c6b4c),
                      .accent = Color::Hex(0x26352c),
                      .bottom = Color::Hex(0x26352c),
                      .shoes = Color::Hex(0x1a211c),
                      .gloves = Color::Hex(0x7cff5a),
                      .hair = Hair::None,
                      .headgear = Headgear::Beanie,
                      .outfit = Outfit::Vest},
            .onHead = ThreeLenses,
            .portrait = {.headwear = portrait::Beanie, .face = Goggles, .accent = kGreen}};
}

}  // namespace game::heroes
