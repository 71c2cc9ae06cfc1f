#pragma once
#include "game/base/singletons.h"
#include "game/core/time/local_timer.h"
#include "game/offers/started_pack_popup.h"

namespace game {

// Offers a pack once in each cycle of the tower event, in its hub, from some tower on.
class StartedPackController final : public SingletonMono<StartedPackController> {
public:
    static constexpr int kOrder = -101;  // starts before OnboardingManager asks whether the offer is due

    static inline Event<> OfferLeft;  // the popup is closed, and the pack was shown if the player took it

    std::unique_ptr<LocalTimer> Timer;  // none unless the offer runs

    bool CanShow() const;  // whether the offer is due
    void GiveOffer();
    UIStartedPackPopup::Model GetPopupModel() const;
    void VisualizeReward(const std::vector<RewardItem>& rewardItems);  // shows what was granted

    void OnCreated() override;
    void OnStarted() override { Init(); }

private:
    static double Duration();  // minutes
    static int TowerIndexToReceive();
    void Init();
    void StopTimer();
    void OnTimeIsOver();
    void OnClicked();
    void OnClosed();
    void OnShown();
};

}  // namespace game
