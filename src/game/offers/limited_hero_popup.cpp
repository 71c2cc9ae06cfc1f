#include "game/offers/limited_hero_popup.h"

#include "game/economy/assets_manager.h"
#include "game/economy/prizes/place_generators.h"
#include "game/offers/limited_hero_offer.h"

namespace game {

void UILimitedHeroOfferPopup::Build() {
    const LimitedHeroOfferRewardGenerator& pack = AssetsManager::GetLimitedHeroOfferRewardGenerator();
    moneyRewardText->text = "+" + std::to_string(pack.Money());
    tokensRewardText->text = "+" + std::to_string(pack.Tokens());
    ShowTimer(LimitedHeroOfferController::instance->GetPopupModel().Timer);
}

void UILimitedHeroOfferPopup::Close() {
    Closed();
    UIOfferPopup::Close();
}

}  // namespace game
