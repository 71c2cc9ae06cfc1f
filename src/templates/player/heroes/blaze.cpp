#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"

namespace game::heroes {
namespace {
using parts::Block;

Mesh Flames() {
    const Color colors[] = {Color::Hex(0xff6a1a), Color::Hex(0xff9a1f), Color::Hex(0xffd23f)};
    Mesh fire = Block({0.46f, 0.16f, 0.45f}, 0.07f, colors[0]).Move({0, 0.4f, -0.01f});
    for (int i = 0; i < 7; ++i) {
        const Vec3 out = i == 6 ? kZero : Yaw(60 * static_cast<float>(i) + 20) * Vec3(0, 0, 0.14f);
        const float height = i == 6 ? 0.5f : i % 2 ? 0.36f : 0.28f;
        fire.Add(shapes::Cone(0.115f, 0, height, 7).Paint(colors[i % 3]),
                 {out.x, 0.42f + height / 2, out.z - 0.05f}, {-18 + out.z * 90, 0, -out.x * 110});
    }
    return fire;
}

Mesh Flask() {
    Mesh tanks;
    for (const float side : {-1.0f, 1.0f})
        tanks.Add(shapes::Capsule(0.085f, 0.4f, 10, 3).Paint(Color::Hex(0xffd23f)),
                  {side * 0.1f, 0.12f, -0.2f});
    return tanks.Add(Block({0.34f, 0.06f, 0.14f}, 0.02f, Color::Hex(0x5a1c10)), {0, 0.12f, -0.2f});
}

void Fire(Drawing& d, const HeroColors& c) {
    d.Fill(Contour::Polygon(
               {{20, 46}, {18, 76}, {31, 68}, {34, 93}, {50, 76}, {64, 98}, {69, 70}, {84, 80}, {80, 46}}, 5),
           c.accent, c.hair);
}
}  // namespace

HeroKind Blaze() {
    return {.definition = {.heroType = HeroType::outfit_blaze,
                           .heroName = "BLAZE",
                           .rarity = HeroSO::RarityType::Rare,
                           .healthByUpgrades = HealthFrom(100, 10, 10),
                           .starsToAbilities = {Gives(1, "perk_embers"), Offers(3, "weapon_fireball"),
                                                Gives(5, "upgrade_chain"), Gives(8, "perk_enrage")}},
            .style = {.hairColor = Color::Hex(0xff9a1f),
                      .top = Color::Hex(0xe8481e),
                      .accent = Color::Hex(0xffe14d),
                      .bottom = Color::Hex(0x5a1c10),
                      .shoes = Color::Hex(0xffe14d),
                      .gloves = Color::Hex(0xffe14d),
                      .hair = Hair::None,
                      .outfit = Outfit::Jacket},
            .onHead = Flames,
            .onBack = Flask,
            .portrait = {.back = Fire}};
}

}  // namespace game::heroes
