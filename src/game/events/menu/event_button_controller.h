#pragma once
#include <map>

#include "game/base/singletons.h"
#include "game/events/menu/event_button.h"

namespace game {

// Tells the main menu's button of one event what to show.
class EventButtonController {
public:
    explicit EventButtonController(EventType eventType) : eventType_(eventType) {}

    void InitWithEventButton(const MainMenuParameters& parameters, UIEventButton& button);
    void FillModel(UIEventButton::Model& model) const;  // state and countdown
    bool IsStartEventOnboardingPending() const;  // the player still has to be told that the event has opened
    UIEventButton::State GetEventButtonState(LevelFlowType levelFlowType, bool isEventUnlocked) const;
    bool IsOnboarding() const { return isOnboarding_; }

private:
    EventType eventType_;
    bool isOnboarding_ = false;
};

// Holds the controller of each event's button, and opens or leaves the event when the player taps the button.
class EventButtonControllerHub final : public SingletonMono<EventButtonControllerHub> {
public:
    static constexpr int kOrder = -110;  // refreshes the events before others ask for their state

    Event<EventType> BackButtonClicked;

    EventButtonController& Get(EventType eventType);

    void OnStarted() override;

private:
    void OnClick(EventType eventType);
    void OnBackClick(EventType eventType);
    void OnCycleRefreshed(EventType eventType);

    std::map<EventType, EventButtonController> controllers_;
};

}  // namespace game
