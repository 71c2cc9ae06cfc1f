#pragma once
#include "game/base/singletons.h"
#include "game/core/config/shop_settings.h"
#include "game/core/types/hero_id.h"
#include "game/offers/limited_hero_popup.h"
#include "game/offers/offer_cycle.h"
#include "game/widgets/special_offer_button.h"

namespace game {

// Offers a hero for a limited time to a player of the core loop who has not won one for a while.
class LimitedHeroOfferController final : public SingletonMono<LimitedHeroOfferController> {
public:
    static constexpr int kOrder = -101;  // starts before OnboardingManager asks whether the offer is due

    // The player gets these heroes in other ways, so the offer is not made for them.
    static const std::array<HeroType, 7> ExcludedHeroTypes;

    bool CanShow() const;  // whether the offer is due
    void GiveOffer();
    LocalTimer* GetTimer() const { return cycle_.Timer(); }  // null unless the offer runs
    UISpecialOfferButton::Model GetButtonModel() const;
    UILimitedHeroOfferPopup::Model GetPopupModel() const { return {GetTimer()}; }

    void OnCreated() override;
    void OnStarted() override;

private:
    static bool AllHeroesIsUnlocked();
    void OnHeroUnlocked(HeroType, const std::string&);
    void OnClicked();
    void OnChestScreenHidden();
    void OnEnded();
    void RefreshWindows();

    OfferCycle cycle_{
        {&SpecialOfferState::LimitedHeroOfferStartDate, &SpecialOfferState::LimitedHeroOfferCooldownStartDate,
         &SpecialOfferState::LimitedHeroOfferGiven, &SpecialOfferState::LimitedHeroOfferBought},
        [](const PurchasesSettings& settings) {
            return OfferCycle::Days{settings.LimitedHeroOfferDurationInDays,
                                    settings.LimitedHeroOfferCooldownDurationInDays};
        },
        [] { return !AllHeroesIsUnlocked(); }};
};

}  // namespace game
