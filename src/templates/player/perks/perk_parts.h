#pragma once
#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "game/player/inventory/items_collection.h"
#include "templates/widgets/look.h"

// What the files of the perks have in common.
namespace game {

using PerkEntry = ItemsCollection2::PlayerItemWithChance<PlayerPerk>;

struct PerkCard {
    std::string id;
    std::string name;
    std::string description;  // what it does, in a few words
    std::string sign;         // an icon before the description, such as a coin; may be empty
    PlayerItem::RarityType rarity = PlayerItem::RarityType::Normal;
    int price = 250;                           // money
    void (*draw)(Drawing& drawing) = nullptr;  // draws the perk's icon
    HeroType hero = kNoHero;                   // the only hero who can have the perk; no shop offers it then
};

// `setUp` changes default values. It runs for the perk in the catalogue and for every copy used in a level.
template <typename T, typename SetUp>
PerkEntry MakePerk(const PerkCard& card, SetUp setUp) {
    Icons::Register(card.id, [draw = card.draw](Drawing& d) {
        d.Shrink(0.91f);  // room for the rim
        draw(d);
    });
    auto perk = MakeItem<T>([=](T& made) {
        made.id = made.icon = card.id;
        made.name = card.name;
        made.subtitle = {"loc_perk", "PERK"};
        made.description = card.description;
        made.descriptionIcon = card.sign;
        made.rarity = card.rarity;
        made.shopCost = card.price;
        made.heroSpecific = card.hero;
        setUp(made);
    });
    return {std::move(perk), card.hero == kNoHero ? 1.0f : 0.0f};
}
template <typename T>
PerkEntry MakePerk(const PerkCard& card) {
    return MakePerk<T>(card, [](T&) {});
}

// --- for the icons, whose axes run from 0 to 100, y up
namespace perk_icon {
inline constexpr Color kRed = Color::Hex(0xF5405E), kPink = Color::Hex(0xFF8FA0),
                       kDarkRed = Color::Hex(0xB81E44);
inline constexpr Color kSteel = Color::Hex(0x8E9BBE), kSilver = Color::Hex(0xDDE5F5);
inline constexpr Color kSky = Color::Hex(0x6BE3FF), kBlue = Color::Hex(0x2A8CF0);
inline constexpr Color kGold = Color::Hex(0xFFD23F), kOrange = Color::Hex(0xF59B16);
inline constexpr Color kLime = Color::Hex(0x9BEF5A), kGreen = Color::Hex(0x2FB457);
inline constexpr Color kLilac = Color::Hex(0xC79BFF), kViolet = Color::Hex(0x7A3FE0);

void DrawHeart(Drawing& d);
void DrawShield(Drawing& d);
void DrawPlus(Drawing& d, float x, float y, float size);  // green, with a rim of its own
void Finish(Drawing& d);                                  // adds the dark rim that all these icons have
}  // namespace perk_icon

// --- effects
// Adds a cloud that appears at once, and is gone after a second.
void AddCloud(SceneObject& object, Color color, float size = 1);

}  // namespace game
