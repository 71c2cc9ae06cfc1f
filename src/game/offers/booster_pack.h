#pragma once
#include <typeindex>

#include "game/base/singletons.h"
#include "game/core/config/shop_settings.h"
#include "game/offers/booster_pack_popup.h"
#include "game/offers/offer_cycle.h"
#include "game/offers/tower_offer.h"
#include "game/screens/chests/chest_model.h"

namespace game {

// Offers gems and big chests in the hub of the tower event, from some tower on. A player who already has the
// event's hero gets the upgrade pack instead.
class BoosterPackController final : public SingletonMono<BoosterPackController> {
public:
    static constexpr int kOrder = -101;  // starts before OnboardingManager asks whether the offer is due

    static inline Event<> OfferLeft;  // the popup is closed, as are the chests if the player took the offer

    bool CanShow() const;  // whether the offer is due
    void GiveOffer();
    static void EnsureCorrectOfferWindowType();
    static std::type_index GetWindowType();
    static bool IsUpgradePack() { return SpecialOfferState::instance->EventShowUpgradePack.Value(); }
    LocalTimer* Timer() const { return cycle_.Timer(); }  // null unless the offer runs
    UIBoosterPackPopup::Model GetPopupModel() const;

    // Shows what was granted: the gems, then the chests.
    void VisualizeReward(RewardItem gemsReward, ChestScreenModel chests);

    void OnCreated() override;
    void OnStarted() override { cycle_.Init(); }

private:
    void OnClicked();
    void OnClosed();
    void OnEnded();
    void RefreshWindows();
    static Routine VisualizeRoutine(Ref<BoosterPackController> self, RewardItem gemsReward,
                                    ChestScreenModel chests);

    OfferCycle cycle_{
        {&SpecialOfferState::EventBoosterPackStartDate, &SpecialOfferState::EventBoosterPackCooldownStartDate,
         &SpecialOfferState::EventBoosterPackGiven, &SpecialOfferState::EventBoosterPackBought},
        [](const PurchasesSettings& settings) {
            return OfferCycle::Days{
                DaysOfTowerOffer(SpecialOfferState::instance->EventBoosterPackStartDate.Value(),
                                 settings.EventBoosterPack.DurationInHours / 24),
                settings.EventBoosterPack.CooldownDurationInDays};
        },
        [] { return true; }};
};

}  // namespace game
