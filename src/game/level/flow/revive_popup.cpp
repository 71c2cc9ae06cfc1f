#include "game/level/flow/revive_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ad_button.h"

namespace game {
namespace {
constexpr float kShowTime = 0.3f, kHideTime = 0.5f, kPanelHideTime = 0.15f;  // seconds
}

void UIRevivePopup::Init() {
    UIPopup::Init();
    popupScaleBackup_ = panel->LocalScale();
    panel->SetLocalScale(0);
    timerTextColorBackup_ = timerText->color;
    warningBounceScaleBackup_ = warningBounceRoot->LocalScale();
    gemButton->Clicked.Add(this, [] { GemButtonClicked(); });
    adButton->PrepareRewardedShow.Add(this, [] { PrepareAdShow(); });
    adButton->RewardedShowResultAcquired.Add(this, [](bool watched) { AdWatchResultAcquired(watched); });
}

void UIRevivePopup::Close() { CloseButtonClicked(); }

void UIRevivePopup::Build() {
    const ReviveController::Model& model = Model();
    gemPriceText->text = std::to_string(model.GemPrice);
    closeButton->Object().SetActive(false);
    adButton->Object().SetActive(model.IsRewardedVideoReviveAvailable);
    for (const BackgroundBinding& binding : backgroundBindings)
        binding.Root->SetActive(binding.EventType == model.EventType);
}

UIWindow::CounterStates UIRevivePopup::GetCountersState() {
    return {{.rewardType = RewardType::Gems}, {.rewardType = RewardType::Money}};
}

void UIRevivePopup::SetButtonsInteractable(bool interactable) {
    for (UIButton* button : {gemButton.Get(), static_cast<UIButton*>(adButton.Get()), closeButton.Get()})
        button->SetInteractable(interactable);
}

Routine UIRevivePopup::ShowAnimation() {
    Object().SetActive(true);
    timerRefresh_ = StartRoutine(TimerRoutine());
    SetButtonsInteractable(true);
    tween::Kill(panel.Get());
    Darken(kShowTime);
    co_await tween::Scale(*panel, popupScaleBackup_, kShowTime);
}

Routine UIRevivePopup::HideAnimation() {
    SetButtonsInteractable(false);
    timerRefresh_.Stop();
    tween::Kill(warningBounceRoot.Get());
    tween::Kill(panel.Get());
    tween::Scale(*panel, 0, kPanelHideTime);
    co_await Clear(kHideTime);
    tween::Kill(closeButtonCanvasGroup.Get());
    warningBounceRoot->SetLocalScale(warningBounceScaleBackup_);
}

// --- the countdown; ReviveController counts, this shows it

Routine UIRevivePopup::TimerRoutine() {
    const ReviveController::Model& model = Model();
    while (model.ClaimTimePassed < static_cast<float>(model.CloseButtonAppearDelay)) {
        RefreshTimerViews();
        co_await NextTick();
    }
    closeButton->Object().SetActive(true);
    closeButtonCanvasGroup->alpha = 0;
    tween::Fade(*closeButtonCanvasGroup, 1, kShowTime);

    const auto duration = static_cast<float>(model.ClaimDuration);
    for (int second = warningStartRemainingTime; second > 0; --second) {
        while (duration - model.ClaimTimePassed > static_cast<float>(second)) {
            RefreshTimerViews();
            co_await NextTick();
        }
        BounceWarning();
    }
    while (model.ClaimTimePassed < duration) {
        RefreshTimerViews();
        co_await NextTick();
    }
    UISystem::Hide<UIRevivePopup>();  // the player's time is up
}

void UIRevivePopup::BounceWarning() {
    tween::Kill(warningBounceRoot.Get());
    warningBounceRoot->SetLocalScale(warningBounceScaleBackup_);
    tween::PunchScale(*warningBounceRoot, Vec3(warningBouncePunchScale), warningBounceDuration, 0, 1)
        .SetRealTime();
}

void UIRevivePopup::RefreshTimerViews() {
    const ReviveController::Model& model = Model();
    const auto duration = static_cast<float>(model.ClaimDuration);
    const int remaining = static_cast<int>(std::ceil(duration - model.ClaimTimePassed));
    timerText->text = std::to_string(remaining);
    timerText->color = remaining <= warningStartRemainingTime ? warningTimerTextColor : timerTextColorBackup_;
    timerProgressImage->fillAmount = duration > 0 ? 1 - model.ClaimTimePassed / duration : 0;
}

}  // namespace game
