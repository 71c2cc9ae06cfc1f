#pragma once
#include "engine/canvas/text.h"
#include "game/offers/booster_pack_popup.h"
#include "game/offers/offer_widget.h"
#include "game/offers/started_pack_popup.h"

namespace game {

// An offer of the tower event's hub: a button that opens its popup, with the time that is left.
template <typename Popup>
class UIOfferButton : public UIOfferWidgetBase {
public:
    using Model = typename Popup::Model;

    Ref<UITimerWidget> timerWidget;
    Ref<UIButton> button;

    void Show() final;
    bool IsExist() const final;

protected:
    virtual void UpdateVisual(const Model& model);

private:
    void OpenPopup();
};
using UIBoosterPackButton = UIOfferButton<UIBoosterPackPopup>;
using UIUpgradePackButton = UIOfferButton<UIUpgradePackPopup>;
using UIStartedPackButton = UIOfferButton<UIStartedPackPopup>;

// The same offer as a panel of the shop, which also shows what is in the pack.
template <typename Popup>
class UIBoosterPanel final : public UIOfferButton<Popup> {
public:
    Ref<RewardWidget> gemsReward;
    Ref<Text> bigChestCount;

protected:
    void UpdateVisual(const UIBoosterPackPopup::Model& model) override;
};
using UIBoosterPackPanel = UIBoosterPanel<UIBoosterPackPopup>;
using UIUpgradePackPanel = UIBoosterPanel<UIUpgradePackPopup>;

class UIStartedPackPanel final : public UIStartedPackButton {
public:
    Ref<RewardWidget> moneyReward, tokensReward, gemsReward;

protected:
    void UpdateVisual(const UIStartedPackPopup::Model& model) override;
};

}  // namespace game
