#include "game/player/inventory/items_collection.h"
#include "templates/level_shop/level_shop.h"

namespace game {
namespace {
using Type = ItemGeneralType;

// The items that roll past before a slot stands still. Weapons and perks look best.
ShopAlternativeItemsGiver2 Alternatives(std::vector<Type> types) {
    return {&ItemsCatalogue(), {types, types, types}};
}

template <typename Shop>
std::unique_ptr<Shop> MakeShop(std::string place, std::vector<Type> alternatives) {
    auto shop = std::make_unique<Shop>();
    shop->itemsCollection = &ItemsCatalogue();
    shop->analyticsEventPlace = std::move(place);
    shop->alternativeItems = Alternatives(std::move(alternatives));
    shop->canAddQuestWeapons = true;
    return shop;
}

// The first shop that a player sees. It has a perk, a weapon and armour, so that he learns what there is.
std::unique_ptr<ShopItemsGeneratorConstant> MakeFirstShop() {
    auto shop = std::make_unique<ShopItemsGeneratorConstant>();
    const ItemsCollection2& items = ItemsCatalogue();
    shop->analyticsEventPlace = "onboarding_shop";
    shop->alternativeItems = Alternatives({Type::Weapon, Type::Perk, Type::Health, Type::Armor});
    shop->constantItemsToGive = {items.GetItemById("perk_speedup"), items.GetItemById("weapon_ak47"),
                                 items.GetItemById("armor_full")};
    shop->constantPurchaseModels = {PurchaseModel::Free, PurchaseModel::Money, PurchaseModel::Money};
    return shop;
}

// The shop before a sniper mission. The hero gets a rifle there, so other weapons and most perks are useless.
std::unique_ptr<ShopItemsGeneratorConstant> MakeSniperShop() {
    auto shop = std::make_unique<ShopItemsGeneratorConstant>();
    const ItemsCollection2& items = ItemsCatalogue();
    shop->analyticsEventPlace = "sniper_shop";
    shop->alternativeItems = Alternatives({Type::Perk, Type::Health, Type::Armor});
    shop->constantItemsToGive = {items.GetItemById("armor_vest"), items.GetItemById("armor_full"),
                                 items.GetItemById("perk_extralife")};
    shop->constantPurchaseModels.assign(3, PurchaseModel::Money);
    return shop;
}

// From kSecondLap on, the black market takes the place of the shop in shop levels. It prefers the rarest
// perks and weapons, and sells weapons only in every second contract, apart from those for quests.
std::unique_ptr<ShopItemsGeneratorShop> MakeBlackMarket(bool hasWeapons) {
    auto shop = MakeShop<ShopItemsGeneratorShop>("black_market", {hasWeapons ? Type::Weapon : Type::Perk});
    shop->hasWeapons = hasWeapons;
    shop->onlyTheBest = true;
    return shop;
}

ShopGenerators MakeShops() {
    const std::vector<Type> mixed{Type::Weapon, Type::Perk, Type::Perk, Type::Health, Type::Armor};
    ShopGenerators shops;
    shops.onboarding.push_back({GameModeType::Default, MakeFirstShop()});
    shops.byMode.push_back({GameModeType::Default, MakeShop<ShopItemsGeneratorShop>("shop", mixed)});
    auto weapons =
        MakeShop<ShopItemsGeneratorFirstFloor>("first_floor_shop", {Type::Weapon, Type::Weapon, Type::Perk});
    weapons->onlyOneItem = true;  // the hero can't carry a second weapon
    shops.byMode.push_back({GameModeType::Default, std::move(weapons)});
    shops.byMode.push_back({GameModeType::Shop, MakeShop<ShopItemsGeneratorShop>("shop", mixed)});
    for (const bool hasWeapons : {true, false})
        shops.byMode.push_back({GameModeType::Shop, MakeBlackMarket(hasWeapons), kSecondLap});
    shops.byMode.push_back(
        {GameModeType::EventShop,
         MakeShop<ShopItemsGeneratorEventShop>("event_shop", {Type::Health, Type::Armor, Type::Tokens})});
    shops.otherwise = MakeShop<ShopItemsGeneratorShop>("shop", mixed);
    shops.survivalLevelUp =
        MakeShop<ShopItemsGeneratorEventSurvivalShop>("survival_shop", {Type::SurvivalPerk});
    shops.sniperMission = MakeSniperShop();
    return shops;
}

}  // namespace

const ShopGenerators& LevelShops() {
    static const ShopGenerators shops = MakeShops();
    return shops;
}

}  // namespace game
