#pragma once
#include <typeindex>

#include "game/core/types/flow_types.h"
#include "game/menu/onboarding/onboarding_steps.h"

namespace game {

// Presents a live event that has opened: on a darkened screen its button unlocks, and the player taps it. The
// step is over when he comes back from the event's first screen, or when the event ends before that.
class StartEventOnboarding final : public OnboardingStep {
public:
    StartEventOnboarding(game::EventType eventType, std::type_index requiredToBeHiddenWindowType)
        : eventType_(eventType), window_(requiredToBeHiddenWindowType) {}

    game::EventType EventType() const { return eventType_; }
    bool IsPresented() const { return isPresented_; }  // the button's lock is open
    void SetPresented() { isPresented_ = true; }
    static StartEventOnboarding* Current() { return current_.Get(); }

    bool CanShow() override;
    void Show() override;

protected:
    void Listen() override;

private:
    void OnCycleRefreshed(game::EventType eventType);

    static inline Ref<StartEventOnboarding> current_;
    game::EventType eventType_;
    std::type_index window_;
    bool isPresented_ = false;
};

}  // namespace game
