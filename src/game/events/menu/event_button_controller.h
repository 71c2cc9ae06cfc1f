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
    bool IsStartEventOnboardingPending() const;         // the player is still to be told that it has opened
    UIEventButton::State GetEventButtonState(LevelFlowType levelFlowType, bool isEventUnlocked) const;
    bool IsOnboarding() const { return isOnboarding_; }

private:
    EventType eventType_;
    bool isOnboarding_ = false;
};

// Has one for each event, and takes the player where its button leads.
class EventButtonControllerHub final : public SingletonMono<EventButtonControllerHub> {
public:
    static constexpr int kOrder = -110;  // whoever asks what is due finds the events as they are by now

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
