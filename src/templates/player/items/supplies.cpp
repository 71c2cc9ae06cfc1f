#include "templates/player/items/supplies.h"

#include "templates/core/effects/supply_effects.h"

namespace game {
namespace {

void AddHealth(ItemsCollection2& items, std::string id, std::string name, float gain, int cost) {
    items.healthItems.push_back({MakeItem<PlayerHealthItem>([&](PlayerHealthItem& item) {
        item.id = std::move(id);
        item.name = std::move(name);
        item.subtitle = {"loc_health", "HEALTH"};
        item.description = "+" + std::to_string(static_cast<int>(gain * 10)) + " HP";
        item.icon = gain < 10 ? "heart" : "medkit";
        item.shopCost = cost;
        item.healthGain = gain;
        item.effect = &kMedkitEffect;
    })});
}

void AddArmor(ItemsCollection2& items, std::string id, std::string name, float gain, int cost) {
    items.armorItems.push_back({MakeItem<PlayerArmorItem>([&](PlayerArmorItem& item) {
        item.id = std::move(id);
        item.name = std::move(name);
        item.subtitle = {"loc_armor", "ARMOR"};
        item.description = "STOPS " + std::to_string(static_cast<int>(gain)) + " HITS";
        item.icon = "shield";
        item.shopCost = cost;
        item.armorGain = gain;
        item.effect = &kArmorEffect;
    })});
}

void AddTokens(ItemsCollection2& items, std::string id, int tokens, int cost, int minMoney, int maxMoney) {
    items.tokenItems.push_back({MakeItem<PlayerTokenItem>([&](PlayerTokenItem& item) {
        item.id = std::move(id);
        item.name = std::to_string(tokens) + " TOKENS";
        item.subtitle = {"loc_for_heroes", "FOR HEROES"};
        item.description = "UPGRADE YOUR HEROES";
        item.icon = "token";
        item.rarity = tokens < 20 ? PlayerItem::RarityType::Normal : PlayerItem::RarityType::Epic;
        item.shopCost = cost;
        item.tokensGain = tokens;
        item.minRequiredCurrency = minMoney;
        item.maxRequiredCurrency = maxMoney;
    })});
}

}  // namespace

void AddSupplies(ItemsCollection2& items) {
    AddHealth(items, "health_small", "BANDAGE", 4, 100);
    AddHealth(items, "health_full", "FIRST AID", 10, 200);
    AddArmor(items, "armor_vest", "VEST", 2, 150);
    AddArmor(items, "armor_full", "FULL ARMOR", 3, 250);
    // Fewer than the same gems buy at once, else the way round by money would pay.
    AddTokens(items, "tokens_few", 15, 400, 400, 1499);
    AddTokens(items, "tokens_many", 40, 1000, 1500, 0);
}

}  // namespace game
