#include "game/events/icebase/icebase_event_controller.h"

#include "game/events/icebase/icebase_flow.h"

namespace game {

void IceBaseEventController::OnLevelLoaded() {
    // A player who has passed the whole chain need not wait for the event's end: its pause begins now.
    const IceBaseEventFlow* chain = IceBaseEventFlow::instance.Get();
    if (TryGetEventTimer() && chain && chain->IsChainPassed()) Timers()->SetCooldown();
    Refresh();
}

void IceBaseEventController::ResetEvent() {
    IceBaseEventState::instance->SetIsStartOnboardingShown(false);
    IceBaseFlowState::instance->ResetState();
}

}  // namespace game
