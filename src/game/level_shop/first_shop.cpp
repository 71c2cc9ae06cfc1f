#include "game/level_shop/first_shop.h"

#include <algorithm>

#include "game/core/config/shop_settings.h"
#include "game/player/inventory/items_collection.h"

namespace game {

std::vector<ProposalSlotData> OverrideSlotData(const ShopSettings& settings, const ItemsCollection2& items,
                                               std::vector<ProposalSlotData> slots) {
    slots.resize(std::min(slots.size(), static_cast<size_t>(std::max(settings.ItemAmount, 0))));
    for (size_t i = 0; i < slots.size(); ++i) {
        ProposalSlotData& slot = slots[i];
        PlayerItem* item = i < settings.ItemIds.size() ? items.GetItemById(settings.ItemIds[i]) : nullptr;
        if (item && item != slot.item) {
            slot.item = item;
            slot.price = item->GetShopCost();
        }
        const PurchaseModel model = i < settings.ItemModelsInt.size()
                                        ? static_cast<PurchaseModel>(settings.ItemModelsInt[i])
                                        : slot.model;
        if (model == PurchaseModel::FixedPrice) {
            slot.model = PurchaseModel::Money;
            if (i < settings.ItemPrices.size()) slot.price = std::max(settings.ItemPrices[i], 0);
        } else if (model >= PurchaseModel::Free && model <= PurchaseModel::WatchAd) {
            slot.model = model;
        }
    }
    return slots;
}

}  // namespace game
