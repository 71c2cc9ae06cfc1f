#include "game/events/icebase/icebase_onboardings.h"

#include "game/events/icebase/icebase_screen_controller.h"

namespace game {

bool IceBaseScreenOnboarding::CanShow() {
    return IceBaseScreenController::instance && IceBaseScreenController::instance->AreChangesAvailable();
}

void IceBaseScreenOnboarding::Show() { IceBaseScreenController::instance->StartRoutine(Present()); }

Routine IceBaseScreenOnboarding::Present() {
    const Ref<IceBaseScreenOnboarding> self = this;
    co_await IceBaseScreenController::instance->PresentScreenRoutine(false);
    if (self) Complete();
}

}  // namespace game
