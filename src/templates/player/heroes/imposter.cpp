#include "templates/player/heroes/hero_kind.h"

#include "engine/canvas/drawing.h"
#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Block;

// One half of the hero's face and hair is covered by another face.
Mesh HalfMask() {
    Mesh mask = Block({0.24f, 0.5f, 0.47f}, 0.07f, kWhite).Move({0.125f, 0.255f, 0});
    mask.Add(Block({0.1f, 0.05f, 0.04f}, 0.015f, kInk), {0.1f, 0.23f, 0.225f}, {0, 0, 14});
    return mask.Add(Block({0.1f, 0.03f, 0.03f}, 0.01f, Color::Hex(0xc22b3e)), {0.09f, 0.1f, 0.228f},
                    {0, 0, 20});
}

void HalfFace(Drawing& d, const HeroColors& c) {
    portrait::Eyes(d, kInk);
    d.Clip(Contour::RoundRect(27, 20, 46, 52, 20));
    d.Fill(Contour::RoundRect(10, 10, 40, 70, 0), c.accent, Color::Hex(0xD5DBEE));
    d.EndClip();
    d.Fill(Contour::Ellipse(39, 50, 7, 5), kInk);
    portrait::Mouth(d, c);
}
}  // namespace

HeroKind Imposter() {
    return {.definition = {.heroType = HeroType::outfit_imposter,
                           .heroName = "IMPOSTER",
                           .rarity = HeroSO::RarityType::Legendary,
                           .healthByUpgrades = HealthFrom(100, 16, 10),
                           .starsToAbilities = {Gives(1, "perk_imposter"), Offers(3, "weapon_knives"),
                                                Gives(5, "upgrade_jaws"), Gives(8, "perk_disguise")}},
            .style = {.hairColor = Color::Hex(0x1f1b2c),
                      .top = Color::Hex(0xd22b42),
                      .accent = kWhite,
                      .bottom = Color::Hex(0xd22b42),
                      .shoes = Color::Hex(0x1f1b2c),
                      .gloves = kWhite,
                      .outfit = Outfit::Coat},
            .onHead = HalfMask,
            .portrait = {.headwear = portrait::ShortHair, .face = HalfFace}};
}

}  // namespace game::heroes
