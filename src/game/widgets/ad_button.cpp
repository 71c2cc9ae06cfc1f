#include "game/widgets/ad_button.h"

#include "engine/scene/scene_object.h"
#include "game/core/publisher/zub_wrapper.h"

namespace game {

void UIAdButton::OnEnabled() {
    UIButton::OnEnabled();
    offerUnreported_ = !adDisabled_;
}

void UIAdButton::SetAdDisabled(bool disabled) {
    if (std::exchange(adDisabled_, disabled) && !disabled && ActiveAndEnabled()) offerUnreported_ = true;
}

void UIAdButton::OnFrame() {
    if (std::exchange(offerUnreported_, false) && !adDisabled_) ZubWrapper::TrackRewardOffer(adPlace);
    adAvailable_ = ZubWrapper::IsRewardedAvailable(adPlace);
    if (adImage) adImage->Object().SetActive(adAvailable_);
    if (loadingImage) loadingImage->Object().SetActive(!adAvailable_);
}

void UIAdButton::OnTap() {
    Click();
    Release();
    if (adDisabled_) {
        rewardedClick();
    } else {
        ShowAdvert();
    }
}

void UIAdButton::FakeClick() { ShowAdvert(); }

void UIAdButton::ShowAdvert() {
    if (!adAvailable_ || !Interactable()) return;
    PrepareRewardedShow();
    // The window may be gone when the advert is closed.
    ZubWrapper::ShowRewarded(adPlace, [self = Ref(this)](bool watched) {
        if (self) self->OnAdvertClosed(watched);
    });
}

void UIAdButton::OnAdvertClosed(bool watched) {
    if (watched) rewardedClick();
    RewardedShowResultAcquired(watched);
}

Routine UIAdButton::AutoScaleAnimationRoutine() {
    if (adAvailable_) co_await UIButton::AutoScaleAnimationRoutine();
}

}  // namespace game
