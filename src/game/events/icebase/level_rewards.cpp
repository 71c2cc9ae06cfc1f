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
        // The routine below grants the reward in this same tick and only then shows it, so none is lost.
        flowState_.ClaimedRewardCount.SetValue(level + 1);
        co_await ClaimLevelRewardRoutine(screen, level);
    }
}

void IceBaseRewardClaimPresenter::ClaimUnseen() {
    for (int level = flowState_.ClaimedRewardCount.Value(); level < flowState_.PassedLevelCount.Value();
         ++level) {
        flowState_.ClaimedRewardCount.SetValue(level + 1);
        if (const int chest = FindChest(level); chest >= 0) {
            RewardGeneratorChooser::GenerateEventChestReward(EventType::IceBase, ChestIndex(chest));
        } else {
            RewardGeneratorChooser::GenerateEventRouletteSpinReward(EventType::IceBase);
        }
    }
}

int IceBaseRewardClaimPresenter::FindChest(int levelIndex) const {
    return FindIndex(eventFlow_.GetChestLevelBindings(),
                     [&](const auto& chest) { return chest.Level == levelIndex; });
}
int IceBaseRewardClaimPresenter::ChestIndex(int chestOrder) const {
    return eventFlow_.GetChestLevelBindings()[static_cast<size_t>(chestOrder)].ChestIndex;
}

Routine IceBaseRewardClaimPresenter::ClaimLevelRewardRoutine(UIIceBaseScreen& screen, int levelIndex) const {
    const int chest = FindChest(levelIndex);
    if (chest < 0) return WheelRouletteScreenController::instance->PresentRoutine(EventType::IceBase);
    return IceBaseChestRewardPresenter::ClaimRoutine(*screen.LevelsProgressView, chest, ChestIndex(chest));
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
