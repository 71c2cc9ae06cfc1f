#pragma once
#include "engine/math/math.h"

namespace engine {

class SceneObject;

// Where an object was one tick ago, so that it can be drawn between two ticks.
class MovingPlace {
public:
    // At the start of each tick that may be drawn.
    void Remember(const SceneObject& object);
    // `part`: 0 for where it was, 1 for where it is. One that jumped or turned round, or was not there
    // before, is where it is.
    Mat4 Between(const SceneObject& object, float part) const;

private:
    Mat4 before_{1};
    Quat facing_ = kNoRotation;  // of the whole that it is a part of
    uint32_t version_ = ~0u;
    int64_t tick_ = -1;  // in whose course it moves away from there
};

}  // namespace engine
