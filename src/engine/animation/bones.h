#pragma once
#include <array>
#include <cstdint>
#include <string_view>

namespace engine {

// The one skeleton that all characters share. Parents come before their children.
enum class Bone : uint8_t {
    Hips,
    Spine1,  // belly
    Spine2,  // chest
    Neck,
    Head,
    LeftShoulder,
    LeftArm,
    LeftForeArm,
    LeftHand,
    RightShoulder,
    RightArm,
    RightForeArm,
    RightHand,
    LeftUpLeg,
    LeftLeg,
    LeftFoot,
    RightUpLeg,
    RightLeg,
    RightFoot,
    Count
};
inline constexpr int kBoneCount = static_cast<int>(Bone::Count);

inline constexpr std::array<std::string_view, kBoneCount> kBoneNames{
    "Hips",        "Spine1",   "Spine2",        "Neck",     "Head",         "LeftShoulder", "LeftArm",
    "LeftForeArm", "LeftHand", "RightShoulder", "RightArm", "RightForeArm", "RightHand",    "LeftUpLeg",
    "LeftLeg",     "LeftFoot", "RightUpLeg",    "RightLeg", "RightFoot"};

// Index of each bone's parent; the hips have none.
inline constexpr std::array<int8_t, kBoneCount> kBoneParents{-1, 0,  1,  2, 3,  2,  5, 6,  7, 2,
                                                             9,  10, 11, 0, 13, 14, 0, 16, 17};

// Places on the body to hang things on; each is an object below its bone. In a hand, forward is where the
// forearm points and up where the thumb does: a gun points forward, a blade stands up.
enum class Socket : uint8_t { WeaponRight, WeaponLeft, Back, Belt, Hat, Count };
inline constexpr int kSocketCount = static_cast<int>(Socket::Count);

// Which bones a layer of animation moves.
class BoneMask {
public:
    constexpr BoneMask() = default;
    constexpr BoneMask(std::initializer_list<Bone> bones) {
        for (const Bone bone : bones) bits_ |= 1u << static_cast<int>(bone);
    }
    constexpr bool Has(int bone) const { return bits_ & (1u << bone); }
    constexpr BoneMask operator|(BoneMask other) const { return BoneMask(bits_ | other.bits_); }

private:
    constexpr explicit BoneMask(uint32_t bits) : bits_(bits) {}
    uint32_t bits_ = 0;
};
inline constexpr BoneMask kLeftArmBones{Bone::LeftShoulder, Bone::LeftArm, Bone::LeftForeArm, Bone::LeftHand};
inline constexpr BoneMask kRightArmBones{Bone::RightShoulder, Bone::RightArm, Bone::RightForeArm,
                                         Bone::RightHand};
inline constexpr BoneMask kArmBones = kLeftArmBones | kRightArmBones;
inline constexpr BoneMask kTrunkBones{Bone::Spine1, Bone::Spine2, Bone::Neck, Bone::Head};
inline constexpr BoneMask kUpperBodyBones = kTrunkBones | kArmBones;
inline constexpr BoneMask kLegBones{Bone::Hips,       Bone::LeftUpLeg, Bone::LeftLeg,  Bone::LeftFoot,
                                    Bone::RightUpLeg, Bone::RightLeg,  Bone::RightFoot};
inline constexpr BoneMask kAllBones = kUpperBodyBones | kLegBones;

}  // namespace engine
