#pragma once
#include <LinearMath/btTransform.h>

#include "engine/math/math.h"

// Converts between the engine's vectors and Bullet's. Bullet works in left- and right-handed space alike, so
// the numbers stay the same.
namespace engine {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(Quat q) { return {q.x, q.y, q.z, q.w}; }
inline btTransform ToBullet(const Pose& pose) {
    return btTransform(ToBullet(pose.rotation), ToBullet(pose.position));
}
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Pose FromBullet(const btTransform& transform) {
    const btQuaternion q = transform.getRotation();
    return {FromBullet(transform.getOrigin()), Quat(q.w(), q.x(), q.y(), q.z())};
}

// The place in the world of something at `local` in the space of `parent`, and the other way round.
inline Pose ToWorld(const Pose& parent, const Pose& local) {
    return {parent.position + parent.rotation * local.position, parent.rotation * local.rotation};
}
inline Pose ToLocal(const Pose& parent, const Pose& world) {
    const Quat inverse = glm::conjugate(parent.rotation);
    return {inverse * (world.position - parent.position), inverse * world.rotation};
}

}  // namespace engine
