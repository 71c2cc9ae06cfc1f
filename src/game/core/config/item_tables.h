#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/fields.h"

namespace game {

// Rarity and price that replace an item's own.
struct ItemCostConfig {
    struct ItemCost {
        std::string Id;  // of the item
        int Rarity = 0;  // PlayerItem::RarityType
        int Cost = 0;    // money

        FIELDS(Id, Rarity, Cost)
    };
    static constexpr int kHighestRarity = 4;
    std::vector<ItemCost> itemsCost;

    // Null when the item keeps its own values, also when the delivered ones are out of range.
    const ItemCost* GetItemCost(const std::string& id) const {
        const auto found = std::ranges::find_if(itemsCost, [&](const ItemCost& item) {
            return item.Id == id && item.Cost >= 0 && item.Rarity >= 0 && item.Rarity <= kHighestRarity;
        });
        return found == itemsCost.end() ? nullptr : &*found;
    }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("_itemsCost", itemsCost);
    }
};

// The money that replaces what an enemy drops.
struct EnemyLootConfig {
    struct EnemyLoot {
        std::string Id;        // of the enemy
        int Amount = 0;        // coins
        int ValueEveryN = 0;   // only every Nth coin is worth something; 0: each is
        float DropSpread = 0;  // how fast the coins fly apart

        FIELDS(Id, Amount, ValueEveryN, DropSpread)
    };
    std::vector<EnemyLoot> enemiesLoot;

    // Null when the enemy keeps its own values.
    const EnemyLoot* GetEnemyLoot(const std::string& id) const {
        const auto found = std::ranges::find(enemiesLoot, id, &EnemyLoot::Id);
        return found == enemiesLoot.end() ? nullptr : &*found;
    }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("_enemiesLoot", enemiesLoot);
    }
};

}  // namespace game
