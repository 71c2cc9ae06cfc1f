#pragma once
#include "game/core/types/reward.h"
#include "game/offers/shop_tiles.h"

namespace game {

// What an item of the shop costs, and what the player gets for it.
struct ItemPurchaseData {
    RewardItem CostItemData, RewardItemData;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("cost", CostItemData);
        field("reward", RewardItemData);
    }
};

// Sells one currency for another.
class UIPurchaseItem final : public UIPricedTile {
public:
    struct Model {
        ItemPurchaseData Data;
    };
    static inline Event<const ItemPurchaseData&, Vec3, UIPopUpNotificator&> EventOnClick;

    Ref<UIButton> button;
    Ref<Text> amountText;

    void SetData(const Model& model, UIPopUpNotificator& notificator);

private:
    void OnClick();

    Model model_;
    Ref<UIPopUpNotificator> notificator_;
    float lastClick_ = -1;  // real seconds since the game's start; -1 before the first tap
};

}  // namespace game
