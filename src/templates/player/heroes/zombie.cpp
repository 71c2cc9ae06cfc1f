#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Ball;

Mesh OpenSkull() {
    const Color brain = Color::Hex(0xff8fa8), hair = Color::Hex(0x33422a);
    Mesh head = Mesh().Add(shapes::Torus(0.19f, 0.05f, 12, 6).Paint(hair), {0, 0.44f, -0.01f});
    for (const float side : {-1.0f, 1.0f})
        for (const float place : {-0.09f, 0.0f, 0.09f})
            head.Add(Ball(0.17f, place == 0 ? brain : parts::Darker(brain, 0.1f)),
                     {side * 0.07f, 0.47f, place - 0.01f});
    for (int i = 0; i < 5; ++i) {  // what is left of his hair
        const float angle = 90 + 45 * static_cast<float>(i);
        const Vec3 out = Yaw(angle) * kForward;
        head.Add(shapes::Cone(0.07f, 0, 0.22f, 5).Paint(hair), {out.x * 0.24f, 0.4f, out.z * 0.24f},
                 {70, angle, 0});
    }
    return head;
}

void Brain(Drawing& d, const HeroColors&) {
    const Color pink = Color::Hex(0xff8fa8);
    for (const Vec2 at : {Vec2(38, 80), Vec2(62, 80), Vec2(50, 84)})
        d.Fill(Contour::Ellipse(at.x, at.y, 12, 11), pink, portrait::Darker(pink));
}

void WildHair(Drawing& d, const HeroColors& c) {
    const Contour hair = Contour::Polygon(
        {{22, 50}, {14, 70}, {28, 74}, {26, 90}, {44, 82}, {56, 94}, {64, 80}, {82, 86}, {76, 68}, {86, 56}},
        4);
    d.Fill(hair, c.hair, portrait::Darker(c.hair));
}
}  // namespace

HeroKind Zombie() {
    return {.definition = {.heroType = HeroType::outfit_zombie,
                           .heroName = "ZOMBIE",
                           .rarity = HeroSO::RarityType::Rare,
                           .healthByUpgrades = HealthFrom(100, 20, 10),
                           .starsToAbilities = {Gives(1, "perk_zombie"), Offers(3, "weapon_hammer"),
                                                Gives(5, "upgrade_claws"), Gives(8, "perk_delayedheal")}},
            .style = {.skin = Color::Hex(0x9ccb6b),
                      .hairColor = Color::Hex(0x33422a),
                      .top = Color::Hex(0x6a4f86),
                      .accent = Color::Hex(0xd94a5a),
                      .bottom = Color::Hex(0x3d3a55),
                      .shoes = Color::Hex(0x9ccb6b),
                      .hair = Hair::None,
                      .outfit = Outfit::Suit,
                      .shortSleeves = true},
            .onHead = OpenSkull,
            .portrait = {.back = WildHair, .headwear = Brain}};
}

}  // namespace game::heroes
