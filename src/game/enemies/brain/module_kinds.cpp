#include "game/enemies/brain/module_kinds.h"

#include "engine/scene/scene_object.h"
#include "game/base/log.h"

namespace game {

void PacedModFSM::SlowDown(float coefficient) {
    if (coefficient > 1)
        DLog::Error("Trying to accelerate by SlowDown function");
    else
        slownessCoefficient_ = coefficient;
}

void PacedModFSM::SpeedUp(float coefficient) {
    if (coefficient < 1)
        DLog::Error("Trying to deccelerate by SpeedUp function");
    else
        slownessCoefficient_ = coefficient;
}

void MovementModFSM::Interrupt() {
    if (Active) prevPos_ = Object().Position();
}

Vec3 MovementModFSM::GetPrevPos() const { return Active || !prevPos_ ? Object().Position() : *prevPos_; }

}  // namespace game
