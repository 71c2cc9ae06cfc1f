#pragma once
#include "engine/animation/body_pose.h"

namespace engine {

// What of a body rests on the ground in a clip.
enum class Ground { Feet, Body, None };

// How far the hips must rise from their height at rest, or sink, until the lowest of those parts touches the
// ground, in hip heights.
float RiseToGround(const BodyPose& pose, Ground ground);

}  // namespace engine
