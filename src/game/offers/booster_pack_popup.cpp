#include "game/offers/booster_pack_popup.h"

#include "game/economy/rewards/reward_manager.h"
#include "game/offers/booster_pack.h"
#include "game/screens/rewards/reward_widget.h"
#include "game/widgets/blocker.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr float kGemsTime = 0.5f;  // seconds, to see the gems arrive
}

void UIBoosterPackPopup::Build() {
    const Model model = BoosterPackController::instance->GetPopupModel();
    gemsReward->SetDataAndIcon(model.GemsReward);
    bigChestCount->text = "x" + std::to_string(model.BigChestCount);
    ShowTimer(model.Timer);
}

Routine UIBoosterPackPopup::VisualizeGemsReward(RewardItem item) {
    co_await NextTick();
    const UIBlocker::Hold blocker;
    gemsReward->Fade();
    co_await RewardManager::ShowRewardItemRoutine(item, gemsReward->GetIconPos(), CurrencyAnimations::Circle);
    co_await Seconds(kGemsTime);
}

}  // namespace game
