#include "game/level_shop/shop_alternative_items.h"

#include <algorithm>

#include "game/base/collection_ext.h"
#include "game/base/random_ext.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {
using Items = ShopAlternativeItemsGiver2::Items;

template <typename T>
Items OfClass(const Items& items) {
    Items found;
    std::ranges::copy_if(items, std::back_inserter(found),
                         [](const PlayerItem* item) { return dynamic_cast<const T*>(item) != nullptr; });
    return found;
}

Items OfType(ItemGeneralType type, const Items& items) {
    switch (type) {
        case ItemGeneralType::Weapon:
            return OfClass<PlayerWeapon>(items);
        case ItemGeneralType::Perk:
            return OfClass<PlayerPerk>(items);
        case ItemGeneralType::Health:
            return OfClass<PlayerHealthItem>(items);
        case ItemGeneralType::Armor:
            return OfClass<PlayerArmorItem>(items);
        case ItemGeneralType::Money:
            return OfClass<PlayerMoneyItem>(items);
        case ItemGeneralType::Tokens:
            return OfClass<PlayerTokenItem>(items);
        case ItemGeneralType::SurvivalPerk: {
            Items perks = OfClass<PlayerSurvivalPerk>(items);
            std::erase_if(perks, [](const PlayerItem* perk) {
                return static_cast<const PlayerSurvivalPerk*>(perk)->IsMaximized();
            });
            return perks;
        }
        case ItemGeneralType::WeaponUpgrade:
            break;
    }
    throw OutOfRangeError("type");
}

}  // namespace

std::vector<Items> ShopAlternativeItemsGiver2::GetAlternativeItems(const Items& pickedItems,
                                                                   int amountPerSlot) const {
    Items available = GetAllAvailableItems(pickedItems);
    std::vector<Items> alternatives;
    for (size_t slot = 0; slot < pickedItems.size(); ++slot)
        alternatives.push_back(GetAlternativeItemsForSlot(slot, amountPerSlot, available));
    return alternatives;
}

Items ShopAlternativeItemsGiver2::GetAllAvailableItems(const Items& exclude) const {
    Items available = itemsCollection->GetAllAvailableItems();
    const Items taken = PlayerInventory::instance->GetTakenItems();
    std::erase_if(available, [&](const PlayerItem* item) {
        return Contains(taken, item) || (IsNotRepeatableItem(item) && Contains(exclude, item));
    });
    return available;
}

Items ShopAlternativeItemsGiver2::GetAlternativeItemsForSlot(size_t slotIndex, int amount,
                                                             Items& available) const {
    std::vector<ItemGeneralType> types = possibleItemTypesForSlot.at(slotIndex);
    Items alternatives;
    while (std::ssize(alternatives) < amount && !types.empty())
        TryAddItem(ReturnRandom(types), types, available, alternatives);
    return alternatives;
}

void ShopAlternativeItemsGiver2::TryAddItem(ItemGeneralType type, std::vector<ItemGeneralType>& types,
                                            Items& available, Items& alternatives) const {
    if (type == ItemGeneralType::WeaponUpgrade) {
        std::erase(types, type);  // once is enough, as GetWeaponUpgrade always returns the same one
        PlayerItem* upgrade = itemsCollection->GetWeaponUpgrade(PlayerInventory::instance->CurrentWeapon());
        if (!upgrade) return;
        alternatives.push_back(upgrade);
        std::erase(available, upgrade);
        return;
    }
    const Items candidates = OfType(type, available);
    if (candidates.empty()) {
        std::erase(types, type);
        return;
    }
    PlayerItem* item = ReturnRandom(candidates);
    alternatives.push_back(item);
    if (type == ItemGeneralType::Weapon || type == ItemGeneralType::Perk) std::erase(available, item);
}

bool ShopAlternativeItemsGiver2::IsNotRepeatableItem(const PlayerItem* item) {
    return !dynamic_cast<const PlayerHealthItem*>(item) && !dynamic_cast<const PlayerArmorItem*>(item) &&
           !dynamic_cast<const PlayerTokenItem*>(item);
}

}  // namespace game
