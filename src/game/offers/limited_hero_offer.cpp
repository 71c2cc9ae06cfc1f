#include "game/offers/limited_hero_offer.h"

#include <algorithm>

#include "game/core/config/purchases.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/level/flow/before_play.h"
#include "game/offers/offer_widget.h"
#include "game/offers/purchases_controller.h"
#include "game/offers/shop_window.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/chests/chest_screen.h"
#include "game/ui/window/ui_system.h"

namespace game {

const std::array<HeroType, 7> LimitedHeroOfferController::ExcludedHeroTypes{
    HeroType::outfit_crispy,    HeroType::outfit_imposter, kFirstHero, HeroType::outfit_blackgoo,
    HeroType::outfit_yellowpip, HeroType::outfit_zombie,   kNoHero};

void LimitedHeroOfferController::OnCreated() {
    UILimitedHeroOfferPopup::Clicked.Add<&LimitedHeroOfferController::OnClicked>(this);
    cycle_.Ended.Add<&LimitedHeroOfferController::OnEnded>(this);
    cycle_.Changed.Add<&LimitedHeroOfferController::RefreshWindows>(this);
}

void LimitedHeroOfferController::OnStarted() {
    cycle_.Init();
    if (HeroManager::instance)
        HeroManager::instance->EventHeroUnlocked.Add<&LimitedHeroOfferController::OnHeroUnlocked>(this);
}

// Ends the offer when the player has won the last hero.
void LimitedHeroOfferController::OnHeroUnlocked(HeroType, const std::string&) {
    const bool wasActive = cycle_.IsActive();
    cycle_.Init();
    if (cycle_.IsActive() != wasActive) RefreshWindows();
}

bool LimitedHeroOfferController::AllHeroesIsUnlocked() {
    return std::ranges::all_of(HeroTypeExtensions::All(), [](HeroType hero) {
        return std::ranges::find(ExcludedHeroTypes, hero) != ExcludedHeroTypes.end() ||
               HeroManagerState::instance->IsUnlocked(hero);
    });
}

bool LimitedHeroOfferController::CanShow() const {
    if (CurrentFlow() != LevelFlowType::Core || !cycle_.MayBeGiven() || AllHeroesIsUnlocked()) return false;
    const int contractsWithoutHero = LevelManager::instance->CurrentPackIndex() -
                                     RewardGeneratorState::instance->PackWithHeroReward.Value();
    return contractsWithoutHero > Purchases().ContractsToGetLimitedOffer;
}

void LimitedHeroOfferController::GiveOffer() {
    cycle_.Give();
    BeforePlay::EventMenuWanted();
    UISystem::BuildAndShow<UILimitedHeroOfferPopup>();
}

UISpecialOfferButton::Model LimitedHeroOfferController::GetButtonModel() const {
    return {GetTimer(), [] { UISystem::BuildAndShow<UILimitedHeroOfferPopup>(); }, ""};
}

void LimitedHeroOfferController::OnClicked() {
    if (!cycle_.IsActive()) return;  // the offer was taken already, or has ended
    // Comes first, so that the offer can't be taken twice, whatever happens after it.
    cycle_.SetBought();
    UISystem::AddHiddenListener<&LimitedHeroOfferController::OnChestScreenHidden, UIChestScreen>(this);
    PurchasesController::instance->ProcessLimitedHeroOfferPurchase();
    cycle_.Init();
    RefreshWindows();
}

void LimitedHeroOfferController::OnChestScreenHidden() {
    UISystem::RemoveHiddenListener<&LimitedHeroOfferController::OnChestScreenHidden, UIChestScreen>(this);
    UILimitedHeroOfferPopup::Closed();
}

// Closes the popup, whose button has nothing to give any more.
void LimitedHeroOfferController::OnEnded() {
    if (UISystem::IsOpened<UILimitedHeroOfferPopup>()) UISystem::Get<UILimitedHeroOfferPopup>().Close();
}

void LimitedHeroOfferController::RefreshWindows() {
    UIOfferWidgetBase::EventOffersChanged();
    UISystem::BuildIfOpened<UIShop>();
}

}  // namespace game
