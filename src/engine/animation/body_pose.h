#pragma once
#include <array>

#include "engine/animation/bones.h"
#include "engine/math/math.h"

namespace engine {

// How a body holds itself: the turn of every bone relative to the rest pose, upright with hanging arms, and
// how far the hips are from there. The bones' lengths belong to the skeleton, so one pose fits all.
struct BodyPose {
    std::array<Quat, kBoneCount> turns;
    Vec3 hips;  // in hip heights of the body that takes the pose

    static const BodyPose& Rest();
    Quat& operator[](Bone bone) { return turns[static_cast<int>(bone)]; }
    const Quat& operator[](Bone bone) const { return turns[static_cast<int>(bone)]; }

    // Moves this pose towards another one by a fraction of the difference, 0 to 1.
    void Blend(const BodyPose& to, float part);
    void Blend(const BodyPose& to, float part, BoneMask mask);
};

}  // namespace engine
