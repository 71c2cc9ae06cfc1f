#include "game/offers/limited_hero_popup.h"

#include "game/offers/limited_hero_offer.h"

namespace game {

void UILimitedHeroOfferPopup::Build() {
    moneyRewardText->text = "+" + std::to_string(kMoney);
    tokensRewardText->text = "+" + std::to_string(kTokens);
    ShowTimer(LimitedHeroOfferController::instance->GetPopupModel().Timer);
}

void UILimitedHeroOfferPopup::Close() {
    Closed();
    UIOfferPopup::Close();
}

}  // namespace game
