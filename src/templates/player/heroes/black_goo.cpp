#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Ball;

constexpr Color kGlow = Color::Hex(0xb98aff);

Mesh GooHead() {
    const Color goo = Color::Hex(0x1f1b30), shine = Color::Hex(0x8f74dd);
    Mesh head = Mesh().Add(Ball(1, goo), {0, 0.27f, 0}, kZero, {0.6f, 0.62f, 0.58f});
    head.Add(Ball(1, shine), {-0.1f, 0.53f, -0.06f}, {0, 0, 20}, {0.2f, 0.06f, 0.13f});
    head.Add(Ball(1, shine), {0.09f, 0.55f, 0.02f}, kZero, {0.08f, 0.04f, 0.07f});
    for (const float side : {-1.0f, 1.0f})
        head.Add(Ball(1, kGlow), {side * 0.12f, 0.36f, 0.235f}, {0, 0, side * 16}, {0.13f, 0.2f, 0.09f});
    for (int i = 0; i < 6; ++i) {  // goo that runs down on all sides
        const Vec3 out = Yaw(60 * static_cast<float>(i) + 30) * Vec3(0, 0, 0.24f);
        head.Add(parts::Limb(i % 2 ? 0.2f : 0.1f, 0.07f, 0.045f, goo, 8), {out.x, 0.12f, out.z});
    }
    return head;
}

Mesh Bubbles() {
    Mesh goo;
    const Color purple = Color::Hex(0x8f74dd);
    for (const Vec3 at : {Vec3(-0.2f, 0.24f, -0.04f), Vec3(0.16f, 0.26f, 0.06f), Vec3(0.04f, 0.12f, -0.15f),
                          Vec3(-0.09f, 0.02f, 0.14f), Vec3(0.1f, 0.1f, 0.15f), Vec3(-0.11f, 0.06f, -0.14f)})
        goo.Add(Ball(0.08f + 0.1f * at.y, purple), at);
    return goo;
}

void Shine(Drawing& d, const HeroColors&) {
    d.Fill(Contour::Ellipse(40, 69, 8, 4.5f).Turned(-25, {40, 69}), Color{1, 1, 1, 0.35f});
}

void Glow(Drawing& d, const HeroColors& c) {
    portrait::Eyes(d, c.accent);
    portrait::Mouth(d, c);
}
}  // namespace

HeroKind BlackGoo() {
    return {.definition = {.heroType = HeroType::outfit_blackgoo,
                           .heroName = "BLACK GOO",
                           .rarity = HeroSO::RarityType::Mythical,
                           .healthByUpgrades = HealthFrom(120, 8, 40),
                           .starsToAbilities = {Gives(1, "perk_armorscale"),
                                                Offers(4, "weapon_demolition_blackgoo"),
                                                Offers(8, "weapon_rpg_blackgoo"), Gives(14, "perk_trap"),
                                                Gives(20, "upgrade_symbiont"), Gives(30, "perk_regen")}},
            .style = {.girth = 1.15f,
                      .skin = Color::Hex(0x1f1b30),
                      .top = Color::Hex(0x1f1b30),
                      .accent = Color::Hex(0x6d5aa8),
                      .bottom = Color::Hex(0x1f1b30),
                      .shoes = Color::Hex(0x14121f),
                      .hair = Hair::None},
            .onHead = GooHead,
            .onBack = Bubbles,
            .portrait = {.headwear = Shine, .face = Glow, .accent = kGlow}};
}

}  // namespace game::heroes
