#include "game/widgets/animation_speed.h"

#include "game/core/config/remote_config.h"
#include "game/core/save/states_flow.h"

namespace game {

bool AnimationSpeedParameters::NeedAnimationsSpeedUp() {
    return RemoteConfigInitter::AnimationsSpeedUpStartAtContract <
           CoreLoopFlowState::instance->CurrentPackIndex.Value();
}

}  // namespace game
