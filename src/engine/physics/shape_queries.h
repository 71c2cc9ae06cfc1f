#pragma once
#include "engine/math/math.h"

class btCollisionShape;
class btConvexShape;

// Tests against the shape of a single collider, a box, a ball or a capsule, at a place in the world.
namespace engine {

// `distance` goes in as the length of the ray and comes out as the distance to the hit. A ray that starts
// inside a shape does not hit it. The direction has length 1.
bool RayHits(const btCollisionShape& shape, const Pose& place, Vec3 origin, Vec3 direction, float& distance,
             Vec3& normal);
// The same for a ball that moves along the ray; `point` is where it touches.
bool SphereHits(const btCollisionShape& shape, const Pose& place, Vec3 origin, float radius, Vec3 direction,
                float& distance, Vec3& point, Vec3& normal);
bool Overlap(const btCollisionShape& shape, const Pose& place, const btConvexShape& other,
             const Pose& otherPlace);

}  // namespace engine
