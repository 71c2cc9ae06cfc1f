#include "game/screens/rewards/reward_frame.h"

#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kLogoTime = 0.3f;
// Seconds; the player shall see the offer first.
constexpr float kNoThanksDelay = 2.5f, kNoThanksTime = 0.35f;
}  // namespace

void UIBossRewardGeneralParts::Reset() {
    isHiding_ = false;
    if (!isActivated_) {
        HideShade();
        HideLogo();
    }
    for (const Ref<UIButton>& button : {collectButton, rewardedButton, noThanksButton})
        if (button) button->Object().SetActive(false);
}

void UIBossRewardGeneralParts::Close() {
    isActivated_ = false;
    Reset();
}

Routine UIBossRewardGeneralParts::AppearLogoRoutine() {
    isActivated_ = true;
    if (!shadeAlpha_) shadeAlpha_ = shade->Alpha();
    FadeIn(*shade, *shadeAlpha_, kLogoTime);
    co_await GrowIn(logoParent->Object(), 0.3f, kLogoTime, Ease::OutQuad);
}

Routine UIBossRewardGeneralParts::DisappearLogoRoutine() {
    co_await ShrinkAway(logoParent->Object(), 0.8f, kLogoTime, Ease::InBack);
}

Routine UIBossRewardGeneralParts::AppearButtonsRoutine() {
    DisableInteractable();
    if (MyButtonLayout == ButtonLayout::CollectButton) {
        co_await ShowButton(collectButton);
    } else {
        if (rewardedButton) co_await ShowButton(rewardedButton);
        co_await Seconds(kNoThanksDelay);
        co_await NoThanksAppearRoutine();
    }
}

Routine UIBossRewardGeneralParts::NoThanksAppearRoutine() {
    if (!noThanksButton) co_return;
    co_await GrowIn(noThanksButton->Object(), 0.6f, kNoThanksTime, Ease::OutCirc);
    noThanksButton->SetInteractable(true);
}

Routine UIBossRewardGeneralParts::HideButtonsRoutine() {
    isHiding_ = true;
    DisableInteractable();
    if (MyButtonLayout == ButtonLayout::CollectButton) {
        co_await HideButton(collectButton);
    } else {
        co_await HideButton(rewardedButton);
        co_await HideButton(noThanksButton);
    }
    isHiding_ = false;
}

void UIBossRewardGeneralParts::HideLogo() const { logoParent->Object().SetActive(false); }
void UIBossRewardGeneralParts::HideShade() const { shade->Object().SetActive(false); }

void UIBossRewardGeneralParts::DisableInteractable() const {
    for (const Ref<UIButton>& button : {collectButton, rewardedButton, noThanksButton})
        if (button) button->SetInteractable(false);
}

void UIBossRewardGeneralParts::ActivateRewardButton() const {
    if (isHiding_) return;
    for (const Ref<UIButton>& button : {rewardedButton, noThanksButton}) {
        if (!button) continue;
        button->Object().SetActive(true);
        button->SetInteractable(true);
    }
}

}  // namespace game
