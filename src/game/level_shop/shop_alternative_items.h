#pragma once
#include <cstddef>
#include <vector>

#include "game/core/types/item_general_type.h"

namespace game {

class ItemsCollection2;
class PlayerItem;

// Chooses what rolls past before a slot of the shop stands still: things that the player could still get, so
// that each looks like an offer.
class ShopAlternativeItemsGiver2 {
public:
    using Items = std::vector<PlayerItem*>;

    const ItemsCollection2* itemsCollection = nullptr;
    // For each slot, the kinds it may show; one that is named twice comes more often.
    std::vector<std::vector<ItemGeneralType>> possibleItemTypesForSlot;

    // A list for each item that is really offered.
    std::vector<Items> GetAlternativeItems(const Items& pickedItems, int amountPerSlot) const;

private:
    Items GetAllAvailableItems(const Items& exclude) const;
    Items GetAlternativeItemsForSlot(size_t slotIndex, int amount, Items& available) const;
    void TryAddItem(ItemGeneralType type, std::vector<ItemGeneralType>& types, Items& available,
                    Items& alternatives) const;
    static bool IsNotRepeatableItem(const PlayerItem* item);
};

}  // namespace game
