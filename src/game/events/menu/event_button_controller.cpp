#include "game/events/menu/event_button_controller.h"

#include "game/core/save/states_flow.h"
#include "game/core/sound/audio_places.h"
#include "game/events/framework/event_availability.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/menu/event_onboardings.h"
#include "game/menu/main_menu.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kOnboardingDelay = 5;  // seconds for a look at the hub before its button slides in
}

bool EventButtonController::IsStartEventOnboardingPending() const {
    const auto isForIt = [this](const StartEventOnboarding& step) {
        return step.EventType() == eventType_ && !step.IsPresented();
    };
    return OnboardingManager::instance &&
           OnboardingManager::instance->HasInQueue<StartEventOnboarding>(isForIt);
}

UIEventButton::State EventButtonController::GetEventButtonState(LevelFlowType levelFlowType,
                                                                bool isEventUnlocked) const {
    using enum UIEventButton::State;
    if (levelFlowType == LevelFlowType::EventTower) return Exit;
    const IEventController& cycle = EventControllerHub::Get(eventType_);
    if (levelFlowType != LevelFlowType::Core || !isEventUnlocked || IsStartEventOnboardingPending() ||
        !cycle.TryGetAnyRunningTimer())
        return Disabled;
    return cycle.TryGetEventTimer() ? Started : Finished;
}

void EventButtonController::FillModel(UIEventButton::Model& model) const {
    const bool unlocked = EventAvailability::IsUnlocked(eventType_);
    model.State = GetEventButtonState(CurrentFlow(), unlocked);
    model.Timer = unlocked ? EventControllerHub::Get(eventType_).TryGetAnyRunningTimer() : nullptr;
}

void EventButtonController::InitWithEventButton(const MainMenuParameters& parameters, UIEventButton& button) {
    const bool isFirstVisit = !parameters.WithMenuButtons && CurrentFlow() == LevelFlowType::EventTower;
    isOnboarding_ = isFirstVisit || IsStartEventOnboardingPending();
    UIEventButton::Model model{
        .ContractIndexToEnable = EventAvailability::GetContractIndexToEnable(eventType_),
        .Delay = isFirstVisit ? kOnboardingDelay : 0,
        .ShowAnimated = isOnboarding_,
    };
    FillModel(model);
    button.Setup(model);
}

// --- where the buttons lead

EventButtonController& EventButtonControllerHub::Get(EventType eventType) {
    return controllers_.try_emplace(eventType, eventType).first->second;
}

void EventButtonControllerHub::OnStarted() {
    UIEventButton::Click.Add<&EventButtonControllerHub::OnClick>(this);
    UIEventButton::BackClick.Add<&EventButtonControllerHub::OnBackClick>(this);
    // Refreshes the events here, when the wallet exists: a cycle that ended while the player was away may
    // still owe him rewards.
    if (LiveEvents::current)
        for (IEventController* event : EventControllerHub::GetAll()) event->OnLevelLoaded();
    IEventController::EventRefreshed.Add<&EventButtonControllerHub::OnCycleRefreshed>(this);
}

void EventButtonControllerHub::OnClick(EventType eventType) {
    PlayUiSound(AudioPlace::UI_Button_Click);
    LiveEvent::Get(eventType).Open();
}

void EventButtonControllerHub::OnBackClick(EventType eventType) {
    PlayUiSound(AudioPlace::UI_Button_Click);
    LiveEvent::Get(eventType).Exit();
    BackButtonClicked(eventType);
}

void EventButtonControllerHub::OnCycleRefreshed(EventType) {
    if (UISystem::Has(typeid(UIMainMenu))) UISystem::BuildIfOpened<UIMainMenu>();
}

}  // namespace game
