#include "game/offers/shop_tiles.h"

#include "engine/tweens/object_tweens.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {
constexpr float kJumpStep = 0.2f, kNextTile = 0.05f;  // seconds
}

// --- coming in

Routine UIShopTile::AppearRoutine() {
    ResetAnimation();
    Sequence jump(animatedTransform.Get());
    for (const float scale : {1.1f, 0.95f, 1.0f})
        jump.Append(tween::Scale(*animatedTransform, scale, kJumpStep));
    co_await Seconds(kNextTile);
}

void UIShopTile::ResetAnimation() {
    tween::Kill(animatedTransform.Get());
    animatedTransform->SetLocalScale(1);
}

// --- prices

void UIPricedTile::SetCost(const RewardItem& cost) {
    cost_ = cost;
    price->text = std::to_string(cost.amount);
    if (CurrencyManager::instance) ShowWhetherPayable();  // without a wallet, OnEnabled does it later
}

void UIPricedTile::OnEnabled() {
    Listen<&UIPricedTile::OnWalletChanged>(CurrencyManager::EventChanged);
    ShowWhetherPayable();
}

void UIPricedTile::ShowWhetherPayable() {
    const bool isPayable = CurrencyManager::instance->GetCurrency(cost_.type) >= cost_.amount;
    for (const Ref<Graphic>& graphic : priceGraphics)
        graphic->color.a = isPayable ? 1 : notAvailablePriceGraphicAlpha;
}

// --- free gems

void UIEventFreeGemsButton::OnCreated() {
    activeButton->Clicked.Add<&UIEventFreeGemsButton::OnClick>(this);
    adButton->rewardedClick.Add<&UIEventFreeGemsButton::OnClick>(this);
}

void UIEventFreeGemsButton::Build(int rewardAmount, LocalTimer* localTimer) {
    activeButton->Object().SetActive(!localTimer);
    adButton->Object().SetActive(!localTimer);
    disabledButton->Object().SetActive(localTimer);
    for (const Ref<Text>& amount : {reward, rewardAd, rewardDisabled})
        amount->text = std::to_string(rewardAmount);
    if (localTimer) timerWidget->SetTimer(*localTimer);
}

void UIEventFreeGemsButton::OnClick() { Clicked(heap->Position()); }

// --- chests

void UIEventShopChestButton::OnCreated() { button->Clicked.Add<&UIEventShopChestButton::OnClick>(this); }

void UIEventShopChestButton::Build(int cost, UIPopUpNotificator& notificator) {
    notificator_ = &notificator;
    SetCost({RewardType::Gems, cost});
}

void UIEventShopChestButton::OnClick() { Clicked(type, Object().Position(), *notificator_); }

}  // namespace game
