#pragma once
#include "game/offers/booster_pack.h"
#include "game/offers/limited_hero_offer.h"
#include "game/offers/started_pack.h"
#include "game/ui/window/onboarding.h"

namespace game {

// Gives an offer that is due. It is completed when the offer's popup is closed and the player has seen what
// he took.
template <typename Controller, Event<>& Left>
class OfferOnboarding : public IOnboarding {
public:
    bool CanShow() override { return Controller::instance && Controller::instance->CanShow(); }
    void Show() override { Controller::instance->GiveOffer(); }
    void SubscribeCompleted(std::function<void()> completed) override {
        completed_ = std::move(completed);
        Left.template AddOnce<&OfferOnboarding::Complete>(this);
    }
    void UnsubscribeCompleted() override { Left.template Remove<&OfferOnboarding::Complete>(this); }

private:
    void Complete() {
        UnsubscribeCompleted();
        if (const auto completed = std::exchange(completed_, nullptr)) completed();
    }

    std::function<void()> completed_;
};
using EventStartOfferOnboarding = OfferOnboarding<StartedPackController, StartedPackController::OfferLeft>;
using BoosterPackOnboarding = OfferOnboarding<BoosterPackController, BoosterPackController::OfferLeft>;
using LimitedHeroOfferOnboarding =
    OfferOnboarding<LimitedHeroOfferController, UILimitedHeroOfferPopup::Closed>;

}  // namespace game
