#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Ball;

Mesh Star(float size, float thickness, Color color) {
    std::vector<Vec2> outline;
    for (int i = 0; i < 10; ++i) {
        const Vec3 out = Yaw(36 * static_cast<float>(i)) * kForward * (i % 2 ? size * 0.21f : size / 2);
        outline.push_back({out.x, out.z});
    }
    return shapes::Extrude(outline, thickness).Paint(color);
}

Mesh HelmetStar() {
    Mesh badge = Star(0.42f, 0.04f, kWhite).Move({0, 0.55f, -0.01f});
    badge.Add(shapes::Cylinder(0.012f, 0.34f, 6).Paint(kInk), {-0.22f, 0.6f, -0.14f}, {0, 0, 8});
    return badge.Add(Ball(0.07f, Color::Hex(0xff5a3c)), {-0.245f, 0.78f, -0.14f});
}

void Helmet(Drawing& d, const HeroColors& c) {
    d.Fill(portrait::Crown().Scaled(1.16f, {50, 62}), c.hair, portrait::Darker(c.hair));
    d.Fill(Contour::RoundRect(18, 58, 64, 9, 4), c.accent, c.hair);
}
}  // namespace

HeroKind Trooper() {
    return {.definition = {.heroType = HeroType::outfit_trooper,
                           .heroName = "TROOPER",
                           .rarity = HeroSO::RarityType::Normal,
                           .healthByUpgrades = HealthFrom(100, 10, 10),
                           .starsToAbilities = {Gives(1, "perk_engagearmor"), Offers(3, "weapon_ak47"),
                                                Gives(5, "upgrade_bow"), Gives(8, "perk_regen")}},
            .style = {.girth = 1.2f,
                      .headgearColor = Color::Hex(0x9fc24a),
                      .top = Color::Hex(0x7f9a45),
                      .accent = Color::Hex(0x6e8a30),
                      .bottom = Color::Hex(0x5f7041),
                      .shoes = Color::Hex(0x3a3a2c),
                      .hair = Hair::None,
                      .headgear = Headgear::Helmet,
                      .outfit = Outfit::Shirt,
                      .shortSleeves = true,
                      .backpack = true},
            .onHead = HelmetStar,
            .portrait = {.headwear = Helmet}};
}

}  // namespace game::heroes
