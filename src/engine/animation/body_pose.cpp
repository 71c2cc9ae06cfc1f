#include "engine/animation/body_pose.h"

namespace engine {

const BodyPose& BodyPose::Rest() {
    static const BodyPose rest = [] {
        BodyPose pose;
        pose.turns.fill(kNoRotation);
        pose.hips = kZero;
        return pose;
    }();
    return rest;
}

namespace {
void BlendTurn(Quat& turn, Quat to, float part) {
    // Between poses of a body linear interpolation is as good as spherical, and much cheaper.
    const float toPart = glm::dot(turn, to) < 0 ? -part : part;
    turn = turn * (1 - part) + to * toPart;
    turn = turn * (1 / std::sqrt(glm::dot(turn, turn)));
}
}  // namespace

void BodyPose::Blend(const BodyPose& to, float part) {
    for (int i = 0; i < kBoneCount; ++i) BlendTurn(turns[i], to.turns[i], part);
    hips += (to.hips - hips) * part;
}

void BodyPose::Blend(const BodyPose& to, float part, BoneMask mask) {
    for (int i = 0; i < kBoneCount; ++i)
        if (mask.Has(i)) BlendTurn(turns[i], to.turns[i], part);
    if (mask.Has(static_cast<int>(Bone::Hips))) hips += (to.hips - hips) * part;
}

}  // namespace engine
