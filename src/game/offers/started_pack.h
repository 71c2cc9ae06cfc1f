#pragma once
#include "game/base/singletons.h"
#include "game/core/time/local_timer.h"
#include "game/offers/started_pack_popup.h"

namespace game {

// Offers a pack once in each cycle of the tower event, in its hub, from some tower on.
class StartedPackController final : public SingletonMono<StartedPackController> {
public:
    static constexpr int kOrder = -101;  // it knows where it stands before anybody asks what is due

    static inline Event<> OfferLeft;  // the player is done with it, and has seen what he took

    std::unique_ptr<LocalTimer> Timer;  // none unless the offer runs

    bool CanShow() const;  // it is due
    void GiveOffer();
    UIStartedPackPopup::Model GetPopupModel() const;
    void VisualizeReward(const std::vector<RewardItem>& rewardItems);  // what was granted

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
