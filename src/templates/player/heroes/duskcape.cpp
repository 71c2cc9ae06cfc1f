#include "templates/player/heroes/hero_kind.h"

#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Block;

// A crest from brow to neck.
Mesh Crest() {
    constexpr Color color = Color::Hex(0x6be3ff);
    Mesh crest = Block({0.09f, 0.1f, 0.5f}, 0.03f, color, {0.5f, 0.8f}).Move({0, 0.53f, -0.02f});
    return crest.Add(Block({0.09f, 0.34f, 0.08f}, 0.03f, color, {1, 1}, {0.6f, 0.6f}), {0, 0.35f, -0.27f});
}

Mesh Cape() {
    constexpr Color color = Color::Hex(0x2f55b8), hem = Color::Hex(0x6be3ff);
    Mesh cape = Block({0.74f, 0.74f, 0.05f}, 0.02f, color, {0.62f, 1}, {1.15f, 1}).Move({0, -0.37f, 0});
    cape.Add(Block({0.86f, 0.09f, 0.065f}, 0.02f, hem), {0, -0.7f, 0});
    return cape.Add(Block({0.5f, 0.1f, 0.12f}, 0.04f, hem), {0, 0, 0});
}
}  // namespace

HeroKind Duskcape() {
    return {.definition = {.heroType = HeroType::outfit_duskcape,
                           .heroName = "DUSKCAPE",
                           .rarity = HeroSO::RarityType::Legendary,
                           .healthByUpgrades = HealthFrom(100, 18, 10),
                           .starsToAbilities = {Gives(1, "perk_vampirism"), Offers(3, "weapon_shuriken"),
                                                Gives(5, "upgrade_duskwing"), Gives(8, "perk_reflection")}},
            .style = {.height = 1.04f,
                      .girth = 1.08f,
                      .headgearColor = Color::Hex(0x2f55b8),
                      .top = Color::Hex(0x35539a),
                      .accent = Color::Hex(0x6be3ff),
                      .bottom = Color::Hex(0x1d2c52),
                      .shoes = Color::Hex(0x6be3ff),
                      .gloves = Color::Hex(0x1d2c52),
                      .headgear = Headgear::Hood,
                      .face = Face::EyeMask},
            .onHead = Crest,
            .cape = Cape,
            .portrait = {.back = portrait::Hood, .headwear = portrait::HoodRim, .face = portrait::Mask}};
}

}  // namespace game::heroes
