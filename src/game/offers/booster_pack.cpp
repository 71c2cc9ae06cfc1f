#include "game/offers/booster_pack.h"

#include "game/base/routines.h"
#include "game/core/config/purchases.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/offers/offer_widget.h"
#include "game/offers/purchases_controller.h"
#include "game/offers/shop_window.h"
#include "game/screens/chests/chest_screen.h"
#include "game/ui/window/ui_system.h"

namespace game {

void BoosterPackController::OnCreated() {
    UIBoosterPackPopup::Clicked.Add<&BoosterPackController::OnClicked>(this);
    UIBoosterPackPopup::Closed.Add<&BoosterPackController::OnClosed>(this);
    cycle_.Ended.Add<&BoosterPackController::OnEnded>(this);
    cycle_.Changed.Add<&BoosterPackController::RefreshWindows>(this);
}

// --- giving the offer

bool BoosterPackController::CanShow() const {
    return CurrentFlow() == LevelFlowType::EventTower && cycle_.MayBeGiven() &&
           TeslaFlowState::instance->CurrentPackIndex.Value() >=
               Purchases().EventBoosterPack.TowerIndexToReceive;
}

void BoosterPackController::EnsureCorrectOfferWindowType() {
    if (EventHeroes::current &&
        HeroManagerState::instance->IsUnlocked(EventHeroes::Get().GetHeroType(EventType::Tesla)))
        SpecialOfferState::instance->EventShowUpgradePack.SetValue(true);
}

std::type_index BoosterPackController::GetWindowType() {
    return IsUpgradePack() ? typeid(UIUpgradePackPopup) : typeid(UIBoosterPackPopup);
}

void BoosterPackController::GiveOffer() {
    EnsureCorrectOfferWindowType();
    cycle_.Give();
    RefreshWindows();
    UISystem::BuildAndShow(GetWindowType());
}

UIBoosterPackPopup::Model BoosterPackController::GetPopupModel() const {
    const PurchasesSettings& settings = Purchases();
    if (IsUpgradePack())
        return {settings.EventUpgradePack.GemsReward, settings.EventUpgradePack.BigChestCount, Timer()};
    return {settings.EventBoosterPack.GemsReward, settings.EventBoosterPack.BigChestCount, Timer()};
}

// --- taking the offer

void BoosterPackController::OnClosed() {
    UISystem::Hide(GetWindowType());
    OfferLeft();
}

void BoosterPackController::OnClicked() {
    if (!cycle_.IsActive() || SpecialOfferState::instance->EventBoosterPackBought.Value()) return;
    const UIBoosterPackPopup::Model pack = GetPopupModel();
    PurchasesController::instance->ProcessBoosterPackPurchase(pack.GemsReward, pack.BigChestCount);
}

void BoosterPackController::VisualizeReward(RewardItem gemsReward, ChestScreenModel chests) {
    CoroutineHost::instance->StartRoutine(VisualizeRoutine(this, gemsReward, std::move(chests)));
}

Routine BoosterPackController::VisualizeRoutine(Ref<BoosterPackController> self, RewardItem gemsReward,
                                                ChestScreenModel chests) {
    const std::type_index type = GetWindowType();
    const Ref<UIBoosterPackPopup> popup = dynamic_cast<UIBoosterPackPopup*>(&UISystem::GetWindow(type));
    if (popup->IsOpened()) co_await popup->VisualizeGemsReward(gemsReward);
    if (!self) co_return;  // the player has gone to a level; the pack is granted already
    UISystem::Hide(type);
    if (!chests.Rewards.empty()) {
        ChestViewController::instance->Model = std::move(chests);
        co_await UISystem::SingleShowRoutine<UIChestScreen>();
        if (!self) co_return;
    }
    self->cycle_.Init();
    self->RefreshWindows();
    OfferLeft();
}

// --- the end of the offer

// Closes the popup, whose button has nothing to give any more.
void BoosterPackController::OnEnded() {
    if (UISystem::GetWindow(GetWindowType()).IsOpened()) OnClosed();
}

void BoosterPackController::RefreshWindows() {
    UIOfferWidgetBase::EventOffersChanged();
    UISystem::BuildIfOpened<UIShop>();
    UISystem::BuildIfOpened<UIBoosterPackPopup>();
}

}  // namespace game
