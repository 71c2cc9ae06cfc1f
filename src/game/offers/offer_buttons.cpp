#include "game/offers/offer_buttons.h"

#include "game/core/save/states_flow.h"
#include "game/offers/booster_pack.h"
#include "game/offers/started_pack.h"
#include "game/screens/rewards/reward_widget.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {

template <typename Popup>
auto& Controller() {
    if constexpr (std::is_same_v<Popup, UIStartedPackPopup>) {
        return *StartedPackController::instance;
    } else {
        return *BoosterPackController::instance;
    }
}

template <typename Popup>
bool IsRunning() {
    if constexpr (std::is_same_v<Popup, UIStartedPackPopup>) {
        return StartedPackController::instance && StartedPackController::instance->Timer;
    } else {
        return BoosterPackController::instance && BoosterPackController::instance->Timer() &&
               BoosterPackController::GetWindowType() == typeid(Popup);
    }
}

}  // namespace

template <typename Popup>
bool UIOfferButton<Popup>::IsExist() const {
    return CurrentFlow() == LevelFlowType::EventTower && IsRunning<Popup>();
}

template <typename Popup>
void UIOfferButton<Popup>::Show() {
    Object().SetActive(true);
    button->Clicked.template AddOnce<&UIOfferButton::OpenPopup>(this);
    UpdateVisual(Controller<Popup>().GetPopupModel());
}

template <typename Popup>
void UIOfferButton<Popup>::OpenPopup() {
    UISystem::BuildAndShow<Popup>();
}

template <typename Popup>
void UIOfferButton<Popup>::UpdateVisual(const Model& model) {
    timerWidget->SetTimer(*model.Timer);
}

template <typename Popup>
void UIBoosterPanel<Popup>::UpdateVisual(const UIBoosterPackPopup::Model& model) {
    UIOfferButton<Popup>::UpdateVisual(model);
    bigChestCount->text = "x" + std::to_string(model.BigChestCount);
    gemsReward->SetDataAndIcon(model.GemsReward);
}

void UIStartedPackPanel::UpdateVisual(const UIStartedPackPopup::Model& model) {
    UIStartedPackButton::UpdateVisual(model);
    moneyReward->SetDataAndIcon(model.Money);
    tokensReward->SetDataAndIcon(model.Tokens);
    gemsReward->SetDataAndIcon(model.Gems);
}

template class UIOfferButton<UIBoosterPackPopup>;
template class UIOfferButton<UIUpgradePackPopup>;
template class UIOfferButton<UIStartedPackPopup>;
template class UIBoosterPanel<UIBoosterPackPopup>;
template class UIBoosterPanel<UIUpgradePackPopup>;

}  // namespace game
