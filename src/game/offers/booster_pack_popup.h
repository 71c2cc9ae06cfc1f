#pragma once
#include "engine/canvas/text.h"
#include "game/core/types/reward.h"
#include "game/offers/offer_popup.h"

namespace game {

class RewardWidget;

// Offers gems and big chests to players of the tower event.
class UIBoosterPackPopup : public UIOfferPopup {
public:
    struct Model {
        RewardItem GemsReward;
        int BigChestCount = 0;
        LocalTimer* Timer = nullptr;
    };

    static inline Event<> Clicked, Closed;

    Ref<RewardWidget> gemsReward;
    Ref<Text> bigChestCount;

    Routine VisualizeGemsReward(RewardItem item);  // ends when the gems have arrived

    void Build() override;
    void Close() override { Closed(); }

private:
    void Take() override { Clicked(); }
};

// Replaces the booster pack for players who have the event's hero already.
class UIUpgradePackPopup final : public UIBoosterPackPopup {};

}  // namespace game
