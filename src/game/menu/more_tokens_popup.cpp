#include "game/menu/more_tokens_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/blocker.h"
#include "game/widgets/currency_animations.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {

// Seconds.
constexpr float kShowDelay = 0.3f, kPanelTime = 0.6f, kClaimTime = 0.5f, kHideTime = 0.5f;
constexpr float kCloseButtonDelay = 2;  // gives the player time to read the offer
constexpr float kCountTime = 0.5f, kCountFade = 0.25f, kCloseAfterClaim = 0.8f;
}  // namespace

void UIMoreTokensPopup::Init() {
    UIPopup::Init();
    claimButton->rewardedClick.Add<&UIMoreTokensPopup::GiveTokens>(this);
}

void UIMoreTokensPopup::Build() {
    reward_ = RewardGeneratorChooser::GenerateMoreTokensReward();
    claimButton->Object().SetActive(false);
    closeButton->Object().SetActive(false);
    panel->SetActive(false);
}

UIWindow::CounterStates UIMoreTokensPopup::GetCountersState() {
    return {{.rewardType = RewardType::Money}, {.rewardType = RewardType::Tokens}};
}

void UIMoreTokensPopup::DisableButtons() {
    claimButton->SetInteractable(false);
    closeButton->SetInteractable(false);
}

Routine UIMoreTokensPopup::ShowAnimation() {
    Object().SetActive(true);
    DisableButtons();
    UIBlocker::Hold blocker;
    Darken(kShowDelay);
    co_await Seconds(kShowDelay);
    GrowIn(*panel, 0.4f, kPanelTime, Ease::OutCirc);
    co_await Seconds(0.5f);
    GrowIn(claimButton->Object(), 0.6f, kClaimTime, Ease::OutBounce);
    co_await Seconds(kClaimTime);
    claimButton->SetInteractable(true);
    claimButton->autoScale = true;
    claimButton->autoScaleTime = 2;
    claimButton->autoScaleOffset = 0;
    blocker.Release();
    SingletonTimer::AddTimer<&UIMoreTokensPopup::ShowCloseButton>(kCloseButtonDelay, this);
}

void UIMoreTokensPopup::ShowCloseButton() {
    if (!claimButton->Interactable()) return;  // claimed: the popup closes by itself
    GrowIn(closeButton->Object(), 0.4f, 0.5f, Ease::OutCirc);
    closeButton->SetInteractable(true);
}

void UIMoreTokensPopup::GiveTokens() {
    DisableButtons();
    closeButton->Object().SetActive(false);
    RewardManager::ApplyReward(reward_);
    const RewardItem& item = reward_->items.front();
    StartRoutine(RewardManager::ShowRewardItemRoutine(item, tokenIcon->Object().Position(),
                                                      CurrencyAnimations::Circle));
    PlayUiSound(AudioPlace::UI_Result_MoneyFall);
    StartRoutine(CountDownRoutine(item.amount));
    SingletonTimer::AddTimer<&UIMoreTokensPopup::Close>(kCloseAfterClaim, this);
}

Routine UIMoreTokensPopup::CountDownRoutine(int amount) {
    const float countTime = kCountTime - kCountFade;
    tokenIcon->Object().SetLocalScale(1.25f);
    tween::Scale(tokenIcon->Object(), 1, countTime).SetEase(Ease::OutBounce);
    co_await CountDown(amount, countTime,
                       [this](int left) { tokensAmountText->text = std::to_string(left); });
    tween::Fade(*tokensAmountText, 0, kCountFade);
    tween::Fade(*tokenIcon, 0, kCountFade);
}

Routine UIMoreTokensPopup::HideAnimation() {
    DisableButtons();
    ShrinkAway(*panel, 0.5f, kHideTime, Ease::OutCirc);
    co_await Clear(kHideTime);
}

}  // namespace game
