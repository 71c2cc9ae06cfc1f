#include "game/offers/shop_window.h"

#include "game/core/config/purchases.h"
#include "game/core/sound/audio_places.h"
#include "game/offers/limited_hero_popup.h"
#include "game/offers/offer_widget.h"
#include "game/offers/shop_controller.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/timer_widget.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
void ShowTimer(UITimerWidget& widget, LocalTimer* timer) {
    widget.Object().SetActive(timer);
    if (timer) widget.SetTimer(*timer);
}
}  // namespace

void UIShop::Init() {
    limitedHeroPanel->Clicked.Add<&UIShop::OpenLimitedHeroOffer>(this);
    backButton->Clicked.Add(this, [] { CloseShop(); });
}

void UIShop::OpenLimitedHeroOffer() { UISystem::BuildAndShow<UILimitedHeroOfferPopup>(); }

Routine UIShop::VisitRoutine() {
    UIShop& shop = UISystem::Get<UIShop>();
    if (shop.IsOpened()) co_return;  // the player is in the shop already
    shop.isVisit_ = true;
    UISystem::BuildAndShow<UIShop>();
    co_await UIWindowExtensions::WaitForHideRoutine(&shop);
}

// --- contents

void UIShop::Build() {
    model_ = ShopController::GetShopModel();
    BuildLook();
    ShowTimer(*eventTimer, model_.EventTimer);
    const bool hasHeroOffer = !model_.IsTeslaEvent && model_.LimitedHeroTimer;
    limitedHeroPanel->Object().SetActive(hasHeroOffer);
    if (hasHeroOffer) limitedHeroTimerWidget->SetTimer(*model_.LimitedHeroTimer);
    for (const Ref<UIOfferWidgetBase>& offer : offers) {
        if (offer->IsExist()) {
            offer->Show();
        } else {
            offer->Hide();
        }
    }
    eventFreeGems->Object().SetActive(true);
    eventFreeGems->Build(Purchases().EventFreeGemsReward, model_.EventFreeGemsTimer);
    BuildChests();
}

void UIShop::BuildLook() {
    const bool event = model_.IsTeslaEvent;
    defaultBackground->SetActive(!event);
    eventBackground->SetActive(event);
    eventBackKey->SetActive(event);
    for (const Ref<Image>& image : titleBackgrounds)
        image->color = event ? eventTitleBackColor : defaultTitleBackColor;
    for (const Ref<SceneObject>& title : defaultTitles) title->SetActive(!event);
    for (const Ref<SceneObject>& title : eventTitles) title->SetActive(event);
}

void UIShop::BuildChests() {
    if (!model_.IsTeslaEvent) return;
    const auto build = [&](UIEventShopChestButton& chest, int cost) {
        chest.Object().SetActive(true);
        chest.Build(cost, *notification);
    };
    build(*eventSmallChest, Purchases().EventSmallChestCost);
    build(*eventBigChest, Purchases().EventBigChestCost);
}

// --- coming and going

Routine UIShop::ShowAnimation() {
    backButton->SetInteractable(false);
    Object().SetActive(true);
    content->SetActive(true);
    for (const Ref<AnimatedItemBase>& item : animatedObjects) item->ResetAnimation();
    for (const Ref<AnimatedItemBase>& item : animatedObjects)
        if (item->Object().ActiveInHierarchy()) co_await item->AppearRoutine();
    backButton->SetInteractable(true);
    if (model_.IsTeslaEvent) TeslaEventShopOpened();
}

Routine UIShop::HideAnimation() {
    PlayWindowClick(AudioPlace::UI_Button_Click);
    content->SetActive(false);
    Object().SetActive(false);
    isVisit_ = false;
    co_await NextTick();
}

}  // namespace game
