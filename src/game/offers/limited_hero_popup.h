#pragma once
#include "engine/canvas/text.h"
#include "game/offers/offer_popup.h"

namespace game {

// Offers a hero, with money and tokens, for a limited time.
class UILimitedHeroOfferPopup final : public UIOfferPopup {
public:
    struct Model {
        LocalTimer* Timer = nullptr;
    };

    static inline Event<> Clicked;
    static inline Event<> Closed;  // the popup is closed, as is the chest if the player took the offer

    Ref<Text> moneyRewardText, tokensRewardText;

    void Build() override;
    void Close() override;

private:
    void Take() override { Clicked(); }
};

}  // namespace game
