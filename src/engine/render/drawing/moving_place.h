#pragma once
#include "engine/math/math.h"

namespace engine {

class SceneObject;

// Where an object was one tick ago, so that it can be drawn between two ticks.
class MovingPlace {
public:
    // To be called at the start of each tick, while frames between ticks are drawn.
    void Remember(const SceneObject& object);
    // The object's matrix between where it was a tick ago (`part` 0) and where it is now (1). An object that
    // jumped, turned far or wasn't there a tick ago is drawn where it is now.
    Mat4 Between(const SceneObject& object, float part) const;

private:
    Mat4 before_{1};
    Quat facing_ = kNoRotation;  // rotation of the topmost object above it
    uint32_t version_ = ~0u;
    int64_t tick_ = -1;  // the tick at whose start before_ was kept
};

}  // namespace engine
