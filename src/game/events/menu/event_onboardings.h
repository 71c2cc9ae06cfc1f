#pragma once
#include "game/core/types/flow_types.h"
#include "game/ui/window/onboarding.h"

namespace game {

// What the live events have to show. None is due as long as no event runs.
class EventOnboarding : public IOnboarding {
public:
    bool CanShow() override { return false; }
    void Show() override {}
    void SubscribeCompleted(std::function<void()> completed) override {}
    void UnsubscribeCompleted() override {}
};

class FinishEventOnboarding final : public EventOnboarding {};
class StartEventOnboarding final : public EventOnboarding {
public:
    explicit StartEventOnboarding(game::EventType eventType) : eventType_(eventType) {}
    game::EventType EventType() const { return eventType_; }

private:
    game::EventType eventType_;
};
class IceBaseScreenOnboarding final : public EventOnboarding {};
class KeysToGemsOnboarding final : public EventOnboarding {};
class EventStartOfferOnboarding final : public EventOnboarding {};
class BoosterPackOnboarding final : public EventOnboarding {};

}  // namespace game
