#include "game/offers/shop_tiles.h"

#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/timer_widget.h"
#include "game/widgets/ui_sound.h"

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

void UIEventFreeGemsButton::OnClick() { Clicked(Object().Position()); }

// --- chests

void UIEventShopChestButton::OnCreated() { button->Clicked.Add<&UIEventShopChestButton::OnClick>(this); }

void UIEventShopChestButton::Build(int cost, UIPopUpNotificator& notificator, bool isAvailable) {
    notificator_ = &notificator;
    price->text = std::to_string(cost);
    for (const Ref<Graphic>& graphic : priceGraphics)
        graphic->color.a = isAvailable ? 1 : notAvailablePriceGraphicAlpha;
}

void UIEventShopChestButton::OnClick() { Clicked(type, Object().Position(), *notificator_); }

}  // namespace game
