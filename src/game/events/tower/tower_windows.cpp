#include "game/events/tower/tower_windows.h"

#include "game/core/save/states_events.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/framework/event_settings.h"
#include "game/events/tower/tower_flow.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"

namespace game {

Routine TowerScreen::ShowAnimation() {
    Object().SetActive(true);
    co_await NextTick();
}
Routine TowerScreen::HideAnimation() {
    Object().SetActive(false);
    co_await NextTick();
}

// --- the way in

void UITeslaEventLaunchScreen::Init() {
    backButton->Clicked.Add(this, [] { BackButtonClicked(); });
    launchButton->Clicked.Add<&UITeslaEventLaunchScreen::OnLaunchClicked>(this);
}

void UITeslaEventLaunchScreen::OnLaunchClicked() {
    launchButton->SetInteractable(false);
    LaunchButtonClicked();
}

void UITeslaEventLaunchScreen::Build() {
    // A player who has not been in the hub in this cycle has no way back from here.
    if (!TeslaEventState::instance->IsStartOnboardingShown()) backButton->Object().SetActive(false);
    launchButton->SetInteractable(true);
    eventName->text = GetEventSettings(EventType::Tesla).EventName();
    if (LocalTimer* timer = EventControllerHub::Get(EventType::Tesla).TryGetEventTimer())
        widget->SetTimer(*timer);
}

void TeslaEventLaunchScreenController::OnCreated() {
    UITeslaEventLaunchScreen::LaunchButtonClicked.Add<&TeslaEventLaunchScreenController::GoToTower>(this);
    UITeslaEventLaunchScreen::BackButtonClicked
        .Add<&TeslaEventLaunchScreenController::UiLaunchScreen_OnBackButtonClicked>(this);
}

void TeslaEventLaunchScreenController::GoToTower() {
    UITransition& transition = *UIConnector::GetTransition();
    transition.EventInEnd.AddOnce<&TeslaEventFlow::EnterInTower>(TeslaEventFlow::instance.Get());
    transition.In();
}

void TeslaEventLaunchScreenController::UiLaunchScreen_OnBackButtonClicked() {
    UISystem::HideWindowAndShowPreviousWindow<UITeslaEventLaunchScreen>();
}

// --- the end

void UIFinishScreen::Init() {
    acceptButton->Clicked.Add(this, [] { AcceptButtonClicked(); });
}
Routine UIFinishScreen::ShowAnimation() {
    UIBlocker::Hide();
    return TowerScreen::ShowAnimation();
}

void FinishScreenController::OnCreated() {
    UIFinishScreen::AcceptButtonClicked.Add<&FinishScreenController::OnAcceptButtonClicked>(this);
}
void FinishScreenController::OnAcceptButtonClicked() { UISystem::Hide<UIFinishScreen>(); }

// --- a tower is done

void UITowerCompletePopup::Init() {
    UIPopup::Init();
    confirmButton->Clicked.Add<&UITowerCompletePopup::Close>(this);
}
void UITowerCompletePopup::Build() { model_ = TowerCompletePopupController::instance->GetModel(); }

void TowerCompletePopupController::Show(UITowerCompletePopup::Model model, std::function<void()> confirmed) {
    model_ = model;
    confirmed_ = std::move(confirmed);
    UISystem::BuildAndShow<UITowerCompletePopup>();
}

void TowerCompletePopupController::OnCreated() {
    UITowerCompletePopup::Confirmed.Add<&TowerCompletePopupController::OnConfirmed>(this);
}
void TowerCompletePopupController::OnConfirmed() {
    UISystem::Hide<UITowerCompletePopup>();
    if (const std::function<void()> confirmed = std::exchange(confirmed_, nullptr)) confirmed();
}

}  // namespace game
