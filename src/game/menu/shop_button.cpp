#include "game/menu/shop_button.h"

#include "game/core/save/states_flow.h"
#include "game/core/sound/audio_places.h"
#include "game/offers/event_shop_timers.h"
#include "game/offers/shop_window.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ui_sound.h"

namespace game {
using State = UIButtonStates::State;

bool UIPurchasesShopButton::LeadsSomewhere() const { return UISystem::Has(typeid(UIShop)); }

void UIPurchasesShopButton::OnStarted() {
    states_ = GetComponent<UIButtonStates>();
    EventShopTimersController::EventTimerUpdated.Add<&UIPurchasesShopButton::Refresh>(this);
    Refresh();
}

void UIPurchasesShopButton::Refresh() {
    const bool inTower = CurrentEvent() == EventType::Tesla;
    states_->SetMyState(inTower && EventShopTimersController::HasFreeGems() ? State::Notified
                                                                            : State::Active);
    if (inTower && Object().ActiveInHierarchy()) button->UpdateButton();
}

void UIPurchasesShopButton::OnClick() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    UISystem::BuildAndShow<UIShop>();
}

}  // namespace game
