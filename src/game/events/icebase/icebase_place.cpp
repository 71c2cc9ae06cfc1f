#include "game/events/icebase/icebase_place.h"

#include "game/events/icebase/icebase_flow.h"
#include "game/events/icebase/icebase_screen_controller.h"
#include "game/events/icebase/level_rewards.h"
#include "game/road/progression/level_manager.h"

namespace game {

void OpenIceBase() {
    EventPlace::Set(EventType::IceBase, std::make_unique<IceBasePlace>());
    LevelManager::SetSideFlow(LevelFlowType::EventIceBase,
                              {.find = []() -> ILevelPackFlow* { return IceBaseEventFlow::instance.Get(); }});
}

void IceBasePlace::Open() { IceBaseScreenController::instance->PresentScreenWithAnimatedFadeIn(); }
void IceBasePlace::Refresh(bool) {
    if (IceBaseScreenController::instance) IceBaseScreenController::instance->Refresh();
}

void IceBasePlace::HandOver() {
    if (IceBaseEventFlow::instance)
        IceBaseRewardClaimPresenter(*IceBaseEventFlow::instance, *IceBaseFlowState::instance).ClaimUnseen();
}

void IceBasePlace::Reset() {
    if (IceBaseEventFlow::instance) IceBaseEventFlow::instance->Stop();
}
bool IceBasePlace::IsDone() const {
    return IceBaseEventFlow::instance && IceBaseEventFlow::instance->IsChainPassed();
}
void IceBasePlace::RetryLevel() { IceBaseEventFlow::instance->EnterCurrentLevel(); }
void IceBasePlace::LeaveLevel() { IceBaseEventFlow::instance->ExitIceBaseLevel(); }

}  // namespace game
