#pragma once
#include <array>

#include "engine/animation/bones.h"
#include "engine/math/math.h"

namespace engine {

// Lengths of a body's bones, in metres.
struct BodyMeasures {
    float upperLeg = 0.27f;
    float lowerLeg = 0.26f;
    float foot = 0.08f;      // height of the ankle
    float hipWidth = 0.19f;  // between the two hip joints
    float belly = 0.1f;      // hips to belly joint
    float chest = 0.13f;     // belly joint to chest joint
    float neck = 0.27f;      // chest joint to neck
    float head = 0.04f;      // neck to the joint under the head
    float headSize = 0.56f;  // joint to the top of the head
    float shoulderWidth = 0.44f;
    float shoulderHeight = 0.2f;  // above the chest joint
    float upperArm = 0.23f;
    float lowerArm = 0.21f;
    float hand = 0.07f;  // wrist to the middle of the fist

    float HipHeight() const { return upperLeg + lowerLeg + foot; }
};

// Where each joint is while the body rests, in the space of the parent bone; for the hips, of the character.
std::array<Vec3, kBoneCount> RestPositions(const BodyMeasures& measures);

}  // namespace engine
