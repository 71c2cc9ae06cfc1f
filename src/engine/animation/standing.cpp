#include "engine/animation/standing.h"

#include <vector>

#include "engine/animation/body_measures.h"

namespace engine {
namespace {

// A round part of the body, in the space of its bone.
struct Contact {
    Bone bone;
    Vec3 middle;
    float radius;
};

std::vector<Contact> ContactsOf(Ground ground, const BodyMeasures& m) {
    std::vector<Contact> contacts;
    if (ground == Ground::None) return contacts;
    for (const Bone foot : {Bone::LeftFoot, Bone::RightFoot})
        for (const float length : {-0.06f, 0.14f})  // heel and toes
            contacts.push_back({foot, {0, -m.foot, length}, 0});
    if (ground == Ground::Feet) return contacts;
    contacts.push_back({Bone::Head, {0, m.headSize / 2, 0}, m.headSize * 0.45f});
    contacts.push_back({Bone::Spine2, {0, m.shoulderHeight / 2, 0}, 0.13f});
    contacts.push_back({Bone::Hips, kZero, 0.12f});
    for (const Bone knee : {Bone::LeftLeg, Bone::RightLeg}) contacts.push_back({knee, kZero, 0.08f});
    for (const Bone hand : {Bone::LeftHand, Bone::RightHand})
        contacts.push_back({hand, {0, -m.hand, 0}, 0.07f});
    return contacts;
}

}  // namespace

float RiseToGround(const BodyPose& pose, Ground ground) {
    const BodyMeasures measures;
    const std::vector<Contact> contacts = ContactsOf(ground, measures);
    if (contacts.empty()) return 0;
    const std::array<Vec3, kBoneCount> rest = RestPositions(measures);
    std::array<Pose, kBoneCount> bones;
    for (int i = 0; i < kBoneCount; ++i) {
        const Pose parent = kBoneParents[i] < 0 ? Pose() : bones[kBoneParents[i]];
        bones[i] = {parent.position + parent.rotation * rest[i], parent.rotation * pose.turns[i]};
    }
    float lowest = 1e9f;
    for (const auto& [bone, middle, radius] : contacts) {
        const Pose& place = bones[static_cast<int>(bone)];
        lowest = std::min(lowest, (place.position + place.rotation * middle).y - radius);
    }
    return -lowest / measures.HipHeight();
}

}  // namespace engine
