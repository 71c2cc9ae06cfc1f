#include "game/events/cards/add_card_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/cards/card_controller.h"
#include "game/events/framework/event_controllers.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {
constexpr float kSmall = 0.5f, kScaleTime = 0.7f, kFadeTime = 0.5f;  // times in seconds
}

UIAddCardPopup::~UIAddCardPopup() = default;

void UIAddCardPopup::Init() {
    buyButton->Clicked.Add<&UIAddCardPopup::OnClickBuy>(this);
    exitButton->Clicked.Add<&UIAddCardPopup::OnClickExit>(this);
}

void UIAddCardPopup::SetState(std::unique_ptr<LocalTimer> localTimer, int gemsPerCard) {
    timer->SetTimer(*localTimer);
    localTimer->Completed.Add<&UIAddCardPopup::OnClickExit>(this);  // closes when the card comes by itself
    toNextCard_ = std::move(localTimer);
    price->text = std::to_string(gemsPerCard);
}

void UIAddCardPopup::OnClickExit() { UISystem::Hide<UIAddCardPopup>(); }

Routine UIAddCardPopup::ShowAnimation() {
    Object().SetActive(true);
    tween::Kill(canvasGroup.Get());
    tween::Kill(popup.Get());
    canvasGroup->alpha = 0;
    tween::Fade(*canvasGroup, 1, kFadeTime);
    popup->SetLocalScale(kSmall);
    co_await tween::Scale(*popup, 1, kScaleTime).SetEase(Ease::OutBack);
}

Routine UIAddCardPopup::HideAnimation() {
    tween::Kill(canvasGroup.Get());
    tween::Kill(popup.Get());
    canvasGroup->alpha = 1;
    popup->SetLocalScale(1);
    tween::Fade(*canvasGroup, 0, kFadeTime).SetDelay(kScaleTime - kFadeTime);
    co_await tween::Scale(*popup, kSmall, kScaleTime).SetEase(Ease::InBack);
}

// --- buying a card

void AddCardPopupController::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&AddCardPopupController::BuyCard>(UIAddCardPopup::BuyClicked);
    Listen<&AddCardPopupController::CloseWithEvent>(IEventController::EventRefreshed);
}

void AddCardPopupController::Show(EventType eventType) {
    eventType_ = eventType;
    const CardController& cards = CardControllerHub::instance->Get(eventType);
    UISystem::Get<UIAddCardPopup>().SetState(cards.CreateVisualTimer(), cards.GemsPerCard);
    UISystem::BuildAndShow<UIAddCardPopup>();
}

void AddCardPopupController::BuyCard() {
    if (!UISystem::IsOpened<UIAddCardPopup>()) return;
    CardController* cards = CardControllerHub::instance->TryGet(eventType_);
    CurrencyManager& wallet = *CurrencyManager::instance;
    // A card may have come by itself meanwhile; then the player needs none.
    if (cards && cards->CalculateCardAmount() == 0) {
        if (wallet.GetCurrency(RewardType::Gems) < cards->GemsPerCard)
            return UISystem::BuildAndShow<UIGemsPopup>();
        if (cards->AddCardIfPossible()) wallet.Spend(RewardType::Gems, cards->GemsPerCard, "event_buy_card");
    }
    UISystem::Hide<UIAddCardPopup>();
}

// Nothing is sold for an event that is over.
void AddCardPopupController::CloseWithEvent(EventType eventType) {
    if (eventType == eventType_ && !EventControllerHub::Get(eventType).TryGetEventTimer())
        UISystem::HideIfOpened<UIAddCardPopup>();
}

}  // namespace game
