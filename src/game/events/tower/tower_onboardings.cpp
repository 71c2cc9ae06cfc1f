#include "game/events/tower/tower_onboardings.h"

#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/tower/keys_to_gems.h"
#include "game/events/tower/tower_windows.h"
#include "game/ui/window/ui_system.h"

namespace game {

bool FinishEventOnboarding::CanShow() {
    const TeslaEventState& event = *TeslaEventState::instance;
    return CurrentFlow() == LevelFlowType::Core && event.ShouldShowFinishOnboarding() &&
           !event.IsFinishOnboardingShown() && UISystem::Has(typeid(UIFinishScreen));
}

void FinishEventOnboarding::Show() {
    TeslaEventState::instance->SetIsFinishOnboardingShown(true);
    UISystem::BuildAndShow<UIFinishScreen>();
    EventTowerEventEnded();
}

void FinishEventOnboarding::Listen() {
    UIFinishScreen::AcceptButtonClicked.Add<&FinishEventOnboarding::Complete>(this);
}

bool KeysToGemsOnboarding::CanShow() {
    return CurrentFlow() == LevelFlowType::EventTower && CurrencyManager::instance &&
           CurrencyManager::instance->GetCurrency(RewardType::Keys) > 0 &&
           UISystem::Has(typeid(UIKeysToGemsPopup));
}

void KeysToGemsOnboarding::Show() { UISystem::BuildAndShow<UIKeysToGemsPopup>(); }

void KeysToGemsOnboarding::Listen() {
    UISystem::AddHiddenListener<&KeysToGemsOnboarding::Complete, UIKeysToGemsPopup>(this);
}

}  // namespace game
