#include "game/offers/started_pack_popup.h"

#include "game/base/routines.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/offers/started_pack.h"
#include "game/screens/rewards/reward_widget.h"
#include "game/widgets/button.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr float kPackTime = 1.5f;  // seconds, to see everything arrive
}

void UIStartedPackPopup::Build() {
    const Model model = StartedPackController::instance->GetPopupModel();
    moneyReward->SetDataAndIcon(model.Money);
    tokensReward->SetDataAndIcon(model.Tokens);
    gemsReward->SetDataAndIcon(model.Gems);
    SetButtonsInteractable(true);
    ShowTimer(model.Timer);
}

void UIStartedPackPopup::SetButtonsInteractable(bool interactable) {
    closeButton->SetInteractable(interactable);
    offerButton->SetInteractable(interactable);
}

void UIStartedPackPopup::VisualizeReward(std::vector<RewardItem> items, std::function<void()> onShown) {
    SetButtonsInteractable(false);
    CoroutineHost::instance->StartRoutine(VisualizeRoutine(this, std::move(items), std::move(onShown)));
}

Routine UIStartedPackPopup::VisualizeRoutine(Ref<UIStartedPackPopup> popup, std::vector<RewardItem> items,
                                             std::function<void()> onShown) {
    const std::array widgets{popup->moneyReward, popup->tokensReward, popup->gemsReward};
    for (size_t i = 0; i < items.size() && popup; ++i) {
        widgets[i]->Fade();
        co_await RewardManager::ShowRewardItemRoutine(items[i], widgets[i]->GetIconPos(),
                                                      CurrencyAnimations::Circle);
    }
    co_await Seconds(kPackTime);
    if (popup) onShown();
}

}  // namespace game
