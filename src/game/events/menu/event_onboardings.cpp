#include "game/events/menu/event_onboardings.h"

#include "game/core/save/states_flow.h"
#include "game/events/framework/event_availability.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/framework/event_settings.h"
#include "game/events/menu/darkness.h"
#include "game/menu/main_menu.h"
#include "game/ui/window/ui_system.h"

namespace game {

bool StartEventOnboarding::CanShow() {
    return UISystem::Has(window_) && UIMainMenu::WillHaveButtons() && CurrentFlow() == LevelFlowType::Core &&
           EventAvailability::IsUnlocked(eventType_) && EventAvailability::ShouldBeShown(eventType_) &&
           !GetEventState(eventType_).IsStartOnboardingShown() &&
           EventControllerHub::Get(eventType_).TryGetEventTimer();
}

void StartEventOnboarding::Show() {
    if (!CanShow()) return Complete();  // the event ended while other steps were shown
    current_ = this;
    UIMainMenu::ShowForOnboarding();
}

void StartEventOnboarding::Listen() {
    UISystem::AddHidingListener<&StartEventOnboarding::Complete>(window_, this);
    IEventController::EventRefreshed.Add<&StartEventOnboarding::OnCycleRefreshed>(this);
}

// When the event ends, its button leads nowhere, so the darkened screen must close.
void StartEventOnboarding::OnCycleRefreshed(game::EventType eventType) {
    if (eventType != eventType_ || current_ != this) return;
    if (EventControllerHub::Get(eventType_).TryGetEventTimer()) return;
    if (UISystem::Has(typeid(UIDarknessEventTool))) UISystem::Hide<UIDarknessEventTool>();
    Complete();
}

}  // namespace game
