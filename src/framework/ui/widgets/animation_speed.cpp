#include "framework/ui/widgets/animation_speed.h"

#include "framework/core/config/remote_config.h"
#include "framework/core/save/states_flow.h"

namespace game {

bool AnimationSpeedParameters::NeedAnimationsSpeedUp() {
    return RemoteConfigInitter::AnimationsSpeedUpStartAtContract <
           CoreLoopFlowState::instance->CurrentPackIndex.Value();
}

}  // namespace game
