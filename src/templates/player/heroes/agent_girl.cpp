#include "templates/player/heroes/hero_kind.h"

#include "game/core/types/hero_type.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/player/heroes/portrait.h"

namespace game::heroes {
namespace {
using parts::Block;

Mesh LongHair() {
    const Color red = Color::Hex(0xd24a2e);
    Mesh hair = Block({0.46f, 0.52f, 0.16f}, 0.06f, red, {1, 1}, {0.7f, 0.7f}).Move({0, 0.12f, -0.2f});
    return hair.Add(Block({0.3f, 0.34f, 0.1f}, 0.04f, parts::Lighter(red, 0.15f), {1, 1}, {0.5f, 0.6f}),
                    {0, 0.05f, -0.27f}, {8, 0, 0});
}
}  // namespace

HeroKind AgentGirl() {
    return {.definition = {.heroType = HeroType::outfit_agirl,
                           .heroName = "AGENT GIRL",
                           .rarity = HeroSO::RarityType::Normal,
                           .healthByUpgrades = HealthFrom(100, 10, 10),
                           .starsToAbilities = {Gives(1, "perk_silence"), Offers(3, "weapon_pistol"),
                                                Gives(5, "upgrade_agentpistols"), Gives(8, "perk_disguise")}},
            .style = {.girth = 0.86f,
                      .hairColor = Color::Hex(0xd24a2e),
                      .top = Color::Hex(0x2d2f4a),
                      .accent = Color::Hex(0xff5e9c),
                      .bottom = Color::Hex(0x2d2f4a),
                      .shoes = Color::Hex(0xff5e9c),
                      .gloves = Color::Hex(0xff5e9c),
                      .hair = Hair::Bob,
                      .face = Face::Sunglasses,
                      .outfit = Outfit::Jacket},
            .onHead = LongHair,
            .portrait = {.back = portrait::LongHair, .headwear = portrait::Fringe, .face = portrait::Shades}};
}

}  // namespace game::heroes
