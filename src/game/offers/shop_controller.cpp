#include "game/offers/shop_controller.h"

#include "game/base/routines.h"
#include "game/core/features/live_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/offers/event_shop_timers.h"
#include "game/offers/limited_hero_offer.h"
#include "game/ui/confirm/confirm_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/currency_animations.h"
#include "game/widgets/entrances.h"
#include "game/widgets/pop_up_notificator.h"

namespace game {

void ShopController::OnCreated() {
    UIShop::CloseShop.Add<&ShopController::OnCloseShop>(this);
    UIPurchaseItem::EventOnClick.Add<&ShopController::OnItemClicked>(this);
    UISystem::AddShowingListener<&ShopController::SellNothingYet, UIShop>(this);
}

void ShopController::SellNothingYet() { tapping_ = StartRoutine(UntilNobodyTaps()); }

UIShop::Model ShopController::GetShopModel() {
    const bool inEvent = CurrentFlow() == LevelFlowType::EventTower;
    return {
        .IsTeslaEvent = inEvent,
        .LimitedHeroTimer = LimitedHeroOfferController::instance->GetTimer(),
        .EventFreeGemsTimer = EventShopTimersController::GetTimer(CooldownRewardTypes::FreeGems),
        .EventTimer = inEvent ? LiveEvents::Get(EventType::Tesla).Countdown() : nullptr,
    };
}

void ShopController::OnCloseShop() {
    if (UISystem::Get<UIShop>().IsPopup()) {
        UISystem::Hide<UIShop>();  // the windows below the shop are still open
    } else {
        UISystem::HideWindowAndShowPreviousWindow<UIShop>();
    }
}

// --- one currency for another

void ShopController::OnItemClicked(const ItemPurchaseData& data, Vec3 position,
                                   UIPopUpNotificator& notificator) {
    if (tapping_.Running()) return;
    const RewardItem& cost = data.CostItemData;
    if (CurrencyManager::instance->GetCurrency(cost.type) < cost.amount)
        return notificator.ShowMessage(position, LocalizedConstants::NotEnoughGems);
    if (!showConfirmPopupAgain) return PurchaseItem(data, position);
    ConfirmPopupController::instance->Show({.Header = LocalizedConstants::SpendGemsConfirmHeader,
                                            .Message = LocalizedConstants::SpendGemsConfirmMessage,
                                            .Cost = cost.amount,
                                            .ToggleOn = false,
                                            .ToggleVisible = true},
                                           [this, data, position](ConfirmPopupResult answer) {
                                               if (!answer.IsConfirmed) return;
                                               showConfirmPopupAgain = answer.IsShowAgainToggleEnabled;
                                               PurchaseItem(data, position);
                                               SellNothingYet();
                                           });
}

void ShopController::PurchaseItem(const ItemPurchaseData& data, Vec3 position) {
    const char* const reason = "PurchaseItem";
    if (!CurrencyManager::instance->TrySpend(data.CostItemData.type, data.CostItemData.amount, reason))
        return;
    const RewardPtr bought = Reward::Make(true, reason, {data.RewardItemData});
    RewardManager::ApplyReward(bought);
    CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(
        bought->items.front(), position, CurrencyAnimations::SmallCircle));
}

}  // namespace game
