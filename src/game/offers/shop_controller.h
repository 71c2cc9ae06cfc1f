#pragma once
#include "game/base/run_value.h"
#include "game/base/singletons.h"
#include "game/offers/shop_window.h"

namespace game {

// Fills and closes the shop, and sells one currency for another in it.
class ShopController final : public SingletonMono<ShopController> {
public:
    // Whether the shop asks before a purchase. It does at first, then only as long as the player ticks "Ask
    // again" in the question.
    static inline RunValue<bool> showConfirmPopupAgain{true};

    static UIShop::Model GetShopModel();

    void OnCreated() override;

private:
    void OnCloseShop();
    void OnItemClicked(const ItemPurchaseData& data, Vec3 position, UIPopUpNotificator& notificator);
    void PurchaseItem(const ItemPurchaseData& data, Vec3 position);
    void SellNothingYet();

    // Runs while the player still taps where the confirm popup or the shop's button was: nothing is sold yet.
    RoutineHandle tapping_;
};

}  // namespace game
