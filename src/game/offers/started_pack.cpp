#include "game/offers/started_pack.h"

#include "game/core/config/purchases.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/offers/offer_widget.h"
#include "game/offers/purchases_controller.h"
#include "game/offers/shop_window.h"
#include "game/offers/tower_offer.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
SpecialOfferState& State() { return *SpecialOfferState::instance; }
std::string StartDate() { return State().EventStartedPackStartDate.Value(); }

void RefreshWindows() {
    UISystem::BuildIfOpened<UIShop>();
    UIOfferWidgetBase::EventOffersChanged();
}
}  // namespace

double StartedPackController::Duration() {
    return DaysOfTowerOffer(StartDate(), Purchases().EventStartedPack.DurationInDays) * 24.0 * 60;
}
int StartedPackController::TowerIndexToReceive() { return Purchases().EventStartedPack.TowerIndexToReceive; }

void StartedPackController::OnCreated() {
    UIStartedPackPopup::Clicked.Add<&StartedPackController::OnClicked>(this);
    UIStartedPackPopup::Closed.Add<&StartedPackController::OnClosed>(this);
}

// --- giving the offer

bool StartedPackController::CanShow() const {
    return RemoteConfigInitter::PurchasesSettings && CurrentFlow() == LevelFlowType::EventTower &&
           Duration() > 0 && !State().EventStartedPackBought.Value() &&
           !State().EventStartedPackGiven.Value() &&
           TeslaFlowState::instance->CurrentPackIndex.Value() >= TowerIndexToReceive() &&
           (StartDate().empty() || LocalTimer::IsRunning(StartDate(), Duration()));
}

void StartedPackController::GiveOffer() {
    State().EventStartedPackStartDate.SetValue(LocalTimer::GetNowDateString());
    State().EventStartedPackGiven.SetValue(true);
    // A player who has seen the offer finds it again, even if the game is killed.
    KeyValueStore::Shared().Flush();
    Init();
    RefreshWindows();
    UISystem::BuildAndShow<UIStartedPackPopup>();
}

void StartedPackController::Init() {
    StopTimer();
    if (!RemoteConfigInitter::PurchasesSettings || !TeslaEventState::instance->IsEventRunning() ||
        State().EventStartedPackBought.Value() || !LocalTimer::IsRunning(StartDate(), Duration()))
        return;
    Timer = std::make_unique<LocalTimer>(StartDate(), Duration());
    Timer->Completed.Add<&StartedPackController::OnTimeIsOver>(this);
    Timer->Start();
}

void StartedPackController::StopTimer() {
    if (const std::unique_ptr<LocalTimer> stopped = std::exchange(Timer, nullptr)) stopped->Stop();
}

// Doesn't call Init, which asks LocalTimer::IsRunning: that is still true in the exact moment of the end.
void StartedPackController::OnTimeIsOver() {
    StopTimer();
    RefreshWindows();
    if (UISystem::IsOpened<UIStartedPackPopup>()) OnClosed();
}

UIStartedPackPopup::Model StartedPackController::GetPopupModel() const {
    const EventStartedPackSettings& pack = Purchases().EventStartedPack;
    return {pack.FirstReward, pack.SecondReward, pack.ThirdReward, Timer.get()};
}

// --- taking the offer

void StartedPackController::OnClosed() {
    UISystem::Hide<UIStartedPackPopup>();
    OfferLeft();
}

void StartedPackController::OnClicked() {
    if (!Timer || State().EventStartedPackBought.Value()) return;
    PurchasesController::instance->ProcessStartedPackPurchase(Purchases().EventStartedPack);
}

void StartedPackController::VisualizeReward(const std::vector<RewardItem>& rewardItems) {
    UISystem::Get<UIStartedPackPopup>().VisualizeReward(rewardItems, [this] { OnShown(); });
}

void StartedPackController::OnShown() {
    Init();
    RefreshWindows();
    OnClosed();
}

}  // namespace game
