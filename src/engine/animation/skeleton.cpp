#include "engine/animation/skeleton.h"

#include "engine/core/time.h"

namespace engine {
namespace {

struct SocketPlace {
    std::string_view name;
    Bone bone;
};
constexpr std::array<SocketPlace, kSocketCount> kSockets{{
    {"WeaponRight", Bone::RightHand},
    {"WeaponLeft", Bone::LeftHand},
    {"Back", Bone::Spine2},
    {"Belt", Bone::Hips},
    {"Hat", Bone::Head},
}};

Pose SocketPose(Socket socket, const BodyMeasures& m) {
    switch (socket) {
        case Socket::WeaponRight:
        case Socket::WeaponLeft:
            return {{0, -m.hand, 0}, LookRotation(-kUp, kForward)};
        case Socket::Back:
            return {{0, m.shoulderHeight / 2, -0.14f}, kNoRotation};
        case Socket::Belt:
            return {{0, 0.05f, 0}, kNoRotation};
        case Socket::Hat:
            return {{0, m.headSize, 0}, kNoRotation};
        case Socket::Count:
            break;
    }
    return {};
}

}  // namespace

Skeleton& Skeleton::Build(SceneObject& character, const BodyMeasures& measures) {
    const std::array<Vec3, kBoneCount> rest = RestPositions(measures);
    std::array<SceneObject*, kBoneCount> bones;
    for (int i = 0; i < kBoneCount; ++i) {
        SceneObject& parent = i == 0 ? character : *bones[kBoneParents[i]];
        bones[i] = &parent.AddChild(std::string(kBoneNames[i]));
        bones[i]->SetLocalPosition(rest[i]);
    }
    return bones[0]->AddComponent<Skeleton>([&](Skeleton& skeleton) {
        skeleton.measures_ = measures;
        skeleton.rest_ = rest;
        for (int i = 0; i < kBoneCount; ++i) skeleton.bones_[i] = bones[i];
        for (int i = 0; i < kSocketCount; ++i) {
            SceneObject& socket =
                bones[static_cast<int>(kSockets[i].bone)]->AddChild(std::string(kSockets[i].name));
            const Pose pose = SocketPose(static_cast<Socket>(i), measures);
            socket.SetLocalPosition(pose.position);
            socket.SetLocalRotation(pose.rotation);
            skeleton.sockets_[i] = &socket;
        }
    });
}

void Skeleton::Take(const BodyPose& pose) {
    std::array<SceneObject*, kBoneCount> bones;
    std::array<Pose, kBoneCount> places;
    for (int i = 0; i < kBoneCount; ++i) {
        bones[i] = bones_[i].Get();
        const int parent = kBoneParents[i];
        if (parent >= 0 && bones[i] && (!bones[parent] || bones[i]->Parent() != bones[parent]))
            bones[i] = nullptr;
        places[i] = {rest_[i], pose.turns[i]};
    }
    places[0].position += pose.hips * rest_[0].y;
    SceneObject::PlaceBranch(bones, places);
    animatedTick_ = Time::Tick();
}

bool Skeleton::AnimatedNow() const { return animatedTick_ == Time::Tick(); }

BodyPose Skeleton::CurrentPose() const {
    BodyPose pose = BodyPose::Rest();
    for (int i = 0; i < kBoneCount; ++i)
        if (const SceneObject* bone = bones_[i].Get()) pose.turns[i] = bone->LocalRotation();
    if (const SceneObject* hips = bones_[0].Get())
        pose.hips = (hips->LocalPosition() - rest_[0]) / rest_[0].y;
    return pose;
}

}  // namespace engine
