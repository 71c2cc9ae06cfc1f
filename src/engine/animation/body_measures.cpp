#include "engine/animation/body_measures.h"

namespace engine {

std::array<Vec3, kBoneCount> RestPositions(const BodyMeasures& m) {
    std::array<Vec3, kBoneCount> rest{};
    const auto place = [&](Bone left, Bone right, Vec3 position) {
        rest[static_cast<int>(right)] = position;
        rest[static_cast<int>(left)] = {-position.x, position.y, position.z};
    };
    rest[static_cast<int>(Bone::Hips)] = {0, m.HipHeight(), 0};
    rest[static_cast<int>(Bone::Spine1)] = {0, m.belly, 0};
    rest[static_cast<int>(Bone::Spine2)] = {0, m.chest, 0};
    rest[static_cast<int>(Bone::Neck)] = {0, m.neck, 0};
    rest[static_cast<int>(Bone::Head)] = {0, m.head, 0};
    // The shoulder joint near the neck lets the whole shoulder rise.
    place(Bone::LeftShoulder, Bone::RightShoulder, {m.shoulderWidth * 0.2f, m.shoulderHeight, 0});
    place(Bone::LeftArm, Bone::RightArm, {m.shoulderWidth * 0.3f, 0, 0});
    place(Bone::LeftForeArm, Bone::RightForeArm, {0, -m.upperArm, 0});
    place(Bone::LeftHand, Bone::RightHand, {0, -m.lowerArm, 0});
    place(Bone::LeftUpLeg, Bone::RightUpLeg, {m.hipWidth / 2, 0, 0});
    place(Bone::LeftLeg, Bone::RightLeg, {0, -m.upperLeg, 0});
    place(Bone::LeftFoot, Bone::RightFoot, {0, -m.lowerLeg, 0});
    return rest;
}

}  // namespace engine
