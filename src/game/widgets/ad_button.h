#pragma once
#include <string>

#include "engine/canvas/image.h"
#include "game/widgets/button.h"

namespace game {

// Offers a rewarded advert. `Clicked` is raised by the tap, `rewardedClick` when the advert was watched.
class UIAdButton : public UIButton {
public:
    std::string adPlace;                     // the publisher's name of the offer
    Ref<Image> adImage;                      // shown while there is an advert
    Ref<Image> loadingImage;                 // shown while there is none
    Event<> rewardedClick;                   // the reward is earned
    Event<> PrepareRewardedShow;             // raised before the advert
    Event<bool> RewardedShowResultAcquired;  // whether it was watched, after rewardedClick

    UIAdButton() { waitsForCalm = true; }

    bool AdAvailable() const { return adAvailable_; }
    // With adverts disabled, it is a plain button that gives the reward for nothing.
    bool AdDisabled() const { return adDisabled_; }
    void SetAdDisabled(bool disabled);

    void FakeClick() override;
    Routine AutoScaleAnimationRoutine() override;  // only while there is an advert

    void OnEnabled() override;
    void OnFrame() override;

protected:
    void OnTap() override;

private:
    void ShowAdvert();
    void OnAdvertClosed(bool watched);

    bool adAvailable_ = false;
    bool adDisabled_ = false;
    bool offerUnreported_ = false;  // an offer counts as seen when it is still there a tick later
};

}  // namespace game
