#pragma once
#include "game/offers/shop_window.h"
#include "templates/widgets/windows.h"

// What stands on the shelves of the shop.
namespace game {

inline constexpr Vec2 kChestTile{488, 400}, kItemTile{317, 380};

void AddOfferPanels(RectTransform& shelves, UIShop& shop);
void AddFreeGems(RectTransform& place, UIShop& shop);
UIEventShopChestButton& AddChestTile(RectTransform& shelf, CooldownRewardTypes type);
// `smaller`: how many tiles sell less of the same currency. A tile that sells more shows more in its picture.
UIPurchaseItem& AddItemTile(RectTransform& shelf, const ItemPurchaseData& item, size_t smaller,
                            UIPopUpNotificator& notificator);

std::vector<ItemPurchaseData> ReadShopItems();

}  // namespace game
