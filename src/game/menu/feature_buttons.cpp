#include "game/menu/feature_buttons.h"

#include "game/core/config/remote_config.h"
#include "game/core/features/missions.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/lock.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/ui_sound.h"

namespace game {
using State = UIButtonStates::State;

// --- heroes

bool UIHeroesButton::LeadsSomewhere() const { return UISystem::Has(typeid(UIHeroMenu)); }

void UIHeroesButton::OnStarted() {
    buttonStates_ = GetComponent<UIButtonStates>();
    CurrencyManager::EventChanged.Add<&UIHeroesButton::OnWalletChanged>(this);
    if (LeadsSomewhere()) UISystem::AddHidingListener<&UIHeroesButton::Refresh, UIHeroMenu>(this);
    Refresh();
}

void UIHeroesButton::OnWalletChanged(RewardType type, int, int, const std::string&) {
    if (type == RewardType::Tokens) Refresh();
}

void UIHeroesButton::Refresh() {
    buttonStates_->SetMyState(HeroMenuController::HasNotifications() ? State::Notified : State::Active);
}

void UIHeroesButton::OpenHeroesWindow() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    UISystem::BuildAndShow<UIHeroMenu>();
}

// --- missions

bool UIMissionsButton::LeadsSomewhere() const { return Missions::Get().HasMenu(); }

void UIMissionsButton::OnEnabled() { Listen<&UIMissionsButton::Refresh>(Missions::EventMissionsReseting); }

void UIMissionsButton::OnStarted() {
    states_ = GetComponent<UIButtonStates>();
    // Heard also while this is disabled: the main menu may still be hidden when the missions' menu is gone.
    Missions::EventMenuHidden.Add<&UIMissionsButton::Refresh>(this);
    Refresh();
}

void UIMissionsButton::Refresh() {
    if (!states_) return;
    if (isDisabled_ || !Missions::Get().IsMissionsUnlocked()) return states_->SetMyState(State::Locked);
    states_->SetMyState(Missions::Get().HasMissionsNotifications() ? State::Notified : State::Active);
    if (Object().ActiveInHierarchy()) button->UpdateButton();
}

void UIMissionsButton::OnClick() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    if (states_->MyState() == State::Locked) return ShowLockMessage();
    EventClicked();
}

void UIMissionsButton::ShowLockMessage() {
    const int contract = RemoteConfigInitter::MissionsStartAtContract;
    popUpNotificator->ShowMessage(contract == -1 ? LocalizedConstants::ComingSoon.Value()
                                                 : LocalizedConstants::MissionsOpensAtContract.Value() + " " +
                                                       std::to_string(contract));
}

void UIMissionsButton::Disable() {
    isDisabled_ = true;
    SetInteractable(false);
    Refresh();
}

Routine UIMissionsButton::EnableRoutine() {
    co_await Seconds(0.1f);
    uiLock->Object().SetPosition(button->Object().Position());
    uiLock->Object().SetActive(true);
    co_await Seconds(1.5f);
    co_await uiLock->UnlockAnimation();
    uiLock->Object().SetActive(false);
    isDisabled_ = false;
    states_->SetMyState(State::Active);
    SetInteractable(true);
}

Routine UIMissionsButton::ShowClick() {
    button->Press();
    co_await Seconds(0.4f);
    button->Release();
}

// --- a mode that is still to come

void UIPvpButton::OnStarted() { GetComponent<UIButtonStates>()->SetMyState(State::Locked); }

void UIPvpButton::OnClick() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    popUpNotificator->ShowMessage(button->Object().Position(), LocalizedConstants::ComingSoon);
}

}  // namespace game
