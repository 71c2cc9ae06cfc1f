#include "game/level/flow/revive_controller.h"

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "game/base/game_speed.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/level/flow/revive_popup.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kFallingTime = 1.5f;  // real seconds in which the player sees the hero fall
}

void ReviveController::InitiateReviveFlow(EventType eventType) {
    // All live events use the ice base's prices.
    const ReviveConfig& config = RemoteConfigInitter::GetReviveConfig(LevelFlowType::EventIceBase);
    if (config.ReviveGemPrices.empty()) {
        Log::Warning("the remote configuration has no revive prices, so no revive is offered");
        return RaiseResult(ReviveResultKind::SkippedByCloseButton);
    }
    const auto lastPrice = static_cast<int>(config.ReviveGemPrices.size()) - 1;
    model_ = {
        .GemPrice = config.ReviveGemPrices[static_cast<size_t>(std::min(performedReviveCount_, lastPrice))],
        .CloseButtonAppearDelay = config.ReviveCloseButtonAppearDelayInSeconds,
        .ClaimDuration = config.ReviveClaimDurationInSeconds,
        .IsRewardedVideoReviveAvailable = config.MaxReviveIndexForRewardedVideo >= performedReviveCount_,
        .EventType = eventType,
    };
    flowState_ = FlowState::Choosing;
    flow_ = StartRoutine(RunFlow());
    ReviveFlowInitiated(*this, performedReviveCount_);
}

Routine ReviveController::RunFlow() {
    co_await RealSeconds(kFallingTime);
    Listen<&ReviveController::OnGemButtonClicked>(UIRevivePopup::GemButtonClicked);
    Listen<&ReviveController::OnPrepareAdShow>(UIRevivePopup::PrepareAdShow);
    Listen<&ReviveController::OnAdWatchResultAcquired>(UIRevivePopup::AdWatchResultAcquired);
    Listen<&ReviveController::OnCloseButtonClicked>(UIRevivePopup::CloseButtonClicked);
    GameSpeed::Set(1);  // ends the slow motion of the hero's death
    UISystem::BuildAndShow<UIRevivePopup>();
    const UIButton& key = *UISystem::Get<UIRevivePopup>().gemButton;
    const auto duration = static_cast<float>(model_.ClaimDuration);
    while (model_.ClaimTimePassed < duration) {
        // While the player taps in haste, the gem button ignores him, so the countdown waits for him; but not
        // before the close button has appeared, since only the countdown brings that button.
        const bool tapsInVain = SomebodyTaps() && !key.TakesTouches();
        const bool canLeave = model_.ClaimTimePassed >= static_cast<float>(model_.CloseButtonAppearDelay);
        if (flowState_ == FlowState::Choosing && !GameSpeed::IsPaused() && !(tapsInVain && canLeave))
            model_.ClaimTimePassed = std::min(model_.ClaimTimePassed + Time::UnscaledDelta(), duration);
        co_await NextTick();
    }
    StopFlowWithResult(ReviveResultKind::SkippedByClaimTimer);
}

void ReviveController::OnGemButtonClicked() {
    if (flowState_ != FlowState::Choosing) return;
    // The gems are spent only when the hero revives, so that a player who closes the game before keeps them.
    if (CurrencyManager::instance->GetCurrency(RewardType::Gems) >= model_.GemPrice)
        return StopFlowWithResult(ReviveResultKind::PerformedForGems);
    flowState_ = FlowState::GemShop;
    UISystem::AddHiddenListener<&ReviveController::OnGemsPopupHidden, UIGemsPopup>(this);
    UISystem::BuildAndShow<UIGemsPopup>();
}

void ReviveController::OnGemsPopupHidden() {
    UISystem::RemoveHiddenListener<&ReviveController::OnGemsPopupHidden, UIGemsPopup>(this);
    flowState_ = FlowState::Choosing;
}

void ReviveController::OnAdWatchResultAcquired(bool watched) {
    flowState_ = FlowState::Choosing;
    if (watched) StopFlowWithResult(ReviveResultKind::PerformedForRewardedVideo);
}

void ReviveController::OnCloseButtonClicked() {
    if (flowState_ == FlowState::Choosing) StopFlowWithResult(ReviveResultKind::SkippedByCloseButton);
}

void ReviveController::StopFlowWithResult(ReviveResultKind kind) {
    StopListening();
    latestResult_ = kind;
    UISystem::AddHiddenListener<&ReviveController::OnRevivePopupHidden, UIRevivePopup>(this);
    UISystem::Hide<UIRevivePopup>();
    UISystem::ActivateGameplayCountersState();
    flow_.Stop();
}

void ReviveController::StopFlow() {
    StopListening();
    flow_.Stop();
    if (!UISystem::Has(typeid(UIRevivePopup))) return;
    UISystem::RemoveHiddenListener<&ReviveController::OnRevivePopupHidden, UIRevivePopup>(this);
    if (UISystem::IsOpened<UIRevivePopup>()) UISystem::Hide<UIRevivePopup>();
}

void ReviveController::OnRevivePopupHidden() {
    UISystem::RemoveHiddenListener<&ReviveController::OnRevivePopupHidden, UIRevivePopup>(this);
    RaiseResult(latestResult_);
}

void ReviveController::RaiseResult(ReviveResultKind kind) {
    if (kind == ReviveResultKind::PerformedForGems &&
        !CurrencyManager::instance->TrySpend(RewardType::Gems, model_.GemPrice, "event_revive"))
        kind = ReviveResultKind::SkippedByCloseButton;
    const ReviveResult result{kind, performedReviveCount_};
    if (IsPerformed(kind)) {
        ++performedReviveCount_;
        GameSpeed::Set(GameSpeed::kPlay);
    }
    ReviveFlowResultAcquired(*this, result);
}

}  // namespace game
