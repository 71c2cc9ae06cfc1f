#include "game/events/icebase/level_rewards.h"

#include "game/base/collection_ext.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/events/framework/event_settings.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/wheel/wheel_screen_controller.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/ui/window/ui_system.h"

namespace game {

Routine IceBaseRewardClaimPresenter::RunRoutine(UIIceBaseScreen& screen) {
    for (int level = flowState_.ClaimedRewardCount.Value(); level < flowState_.PassedLevelCount.Value();
         ++level) {
        // The reward is granted in the same step; what follows only shows it.
        flowState_.ClaimedRewardCount.SetValue(level + 1);
        co_await ClaimLevelRewardRoutine(screen, level);
    }
}

Routine IceBaseRewardClaimPresenter::ClaimLevelRewardRoutine(UIIceBaseScreen& screen, int levelIndex) const {
    const std::vector<IceBaseChestLevelBinding>& chests = eventFlow_.GetChestLevelBindings();
    const int chestOrder = FindIndex(chests, [&](const auto& chest) { return chest.Level == levelIndex; });
    if (chestOrder < 0) return WheelRouletteScreenController::instance->PresentRoutine(EventType::IceBase);
    return IceBaseChestRewardPresenter::ClaimRoutine(*screen.LevelsProgressView, chestOrder,
                                                     chests[static_cast<size_t>(chestOrder)].ChestIndex);
}

Routine IceBaseChestRewardPresenter::ClaimRoutine(UIIceBaseLevelsProgressView& levelsProgressView,
                                                  int chestOrder, int chestIndex) {
    const auto [reward, bestPrize] =
        RewardGeneratorChooser::GenerateEventChestReward(EventType::IceBase, chestIndex);
    ChestViewController::instance->Model = {.Rewards = {reward},
                                            .BestPrizeParams = bestPrize,
                                            .Chest = ChestSettings::Of(EventType::IceBase, chestIndex),
                                            .EventType = EventType::IceBase,
                                            .ChestIndex = chestIndex};
    co_await UISystem::SingleShowRoutine<UIChestScreen>();
    levelsProgressView.SetChestReceived(chestOrder, true);
}

Routine IceBaseChestInfoPresenter::RunRoutine(UIIceBaseLevelsProgressView& levelsProgressView) const {
    while (true) {
        const auto tapped = std::make_shared<int>(-1);
        const int listener =
            levelsProgressView.ChestClick.Add(&levelsProgressView, [tapped](int chest) { *tapped = chest; });
        co_await Until([tapped] { return *tapped >= 0; });
        levelsProgressView.ChestClick.Remove(listener);
        const IceBaseChestLevelBinding chest = chestLevelBindings_.at(static_cast<size_t>(*tapped));
        if (chest.Level >= flowState_.ClaimedRewardCount.Value())
            co_await PresentChestInfoPopupRoutine(chest.ChestIndex);
    }
}

Routine IceBaseChestInfoPresenter::PresentChestInfoPopupRoutine(int chestIndex) {
    EventChestInfoPopupController::instance->ShowChestInfo(EventType::IceBase, chestIndex);
    co_await UIWindowExtensions::WaitForHideRoutine(&UISystem::Get<UIEventChestInfoPopup>());
}

}  // namespace game
