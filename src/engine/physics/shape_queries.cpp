#include "engine/physics/shape_queries.h"

#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <btBulletCollisionCommon.h>

#include "engine/physics/bullet_math.h"

namespace engine {

namespace {

// Rays against boxes, balls and capsules are calculated here, in the shape's own space, since Bullet searches
// for the hit step by step. `distance` and `normal` change only if the shape is hit within `distance`.

bool RayHitsBox(Vec3 half, Vec3 origin, Vec3 direction, float& distance, Vec3& normal) {
    float entry = 0, exit = distance;
    int side = -1;
    for (int axis = 0; axis < 3; ++axis) {
        if (direction[axis] == 0) {
            if (std::abs(origin[axis]) > half[axis]) return false;
            continue;
        }
        const float toward = direction[axis] > 0 ? 1.0f : -1.0f;
        const float in = (-half[axis] * toward - origin[axis]) / direction[axis];
        const float out = (half[axis] * toward - origin[axis]) / direction[axis];
        if (in > entry) entry = in, side = axis;
        exit = std::min(exit, out);
    }
    if (side < 0 || entry > exit) return false;
    distance = entry;
    normal = kZero;
    normal[side] = direction[side] > 0 ? -1.0f : 1.0f;
    return true;
}

bool RayHitsSphere(Vec3 center, float radius, Vec3 origin, Vec3 direction, float& distance, Vec3& normal) {
    const Vec3 toCenter = center - origin;
    const float along = glm::dot(toCenter, direction);
    const Vec3 aside = toCenter - direction * along;
    const float inside = radius * radius - glm::dot(aside, aside);
    if (inside < 0) return false;
    const float entry = along - std::sqrt(inside);
    if (entry < 0 || entry > distance) return false;
    distance = entry;
    normal = (origin + direction * entry - center) / radius;
    return true;
}

bool RayHitsCapsule(int axis, float halfStraight, float radius, Vec3 origin, Vec3 direction, float& distance,
                    Vec3& normal) {
    Vec3 up(0);
    up[axis] = 1;
    const float height = std::clamp(origin[axis], -halfStraight, halfStraight);
    if (glm::distance(origin, up * height) < radius) return false;  // the ray starts inside
    bool hit = RayHitsSphere(up * halfStraight, radius, origin, direction, distance, normal);
    hit |= RayHitsSphere(up * -halfStraight, radius, origin, direction, distance, normal);
    // The side: a circle, seen along the axis.
    const Vec3 flatOrigin = origin - up * origin[axis], flatDirection = direction - up * direction[axis];
    const float speed = glm::length(flatDirection);
    if (speed < kShortestDirection) return hit;
    float flatDistance = distance * speed;
    Vec3 flatNormal;
    if (!RayHitsSphere(kZero, radius, flatOrigin, flatDirection / speed, flatDistance, flatNormal))
        return hit;
    if (std::abs(origin[axis] + direction[axis] * flatDistance / speed) > halfStraight) return hit;
    distance = flatDistance / speed;
    normal = flatNormal;
    return true;
}

}  // namespace

bool RayHits(const btCollisionShape& shape, const Pose& place, Vec3 origin, Vec3 direction, float& distance,
             Vec3& normal) {
    const Quat turnBack = glm::conjugate(place.rotation);
    const Vec3 from = turnBack * (origin - place.position), way = turnBack * direction;
    bool hit = false;
    if (shape.getShapeType() == BOX_SHAPE_PROXYTYPE) {
        const Vec3 half = FromBullet(static_cast<const btBoxShape&>(shape).getHalfExtentsWithMargin());
        hit = RayHitsBox(half, from, way, distance, normal);
    } else if (shape.getShapeType() == SPHERE_SHAPE_PROXYTYPE) {
        const float radius = static_cast<const btSphereShape&>(shape).getRadius();
        hit = RayHitsSphere(kZero, radius, from, way, distance, normal);
    } else {
        const auto& capsule = static_cast<const btCapsuleShape&>(shape);
        hit = RayHitsCapsule(capsule.getUpAxis(), capsule.getHalfHeight(), capsule.getRadius(), from, way,
                             distance, normal);
    }
    if (hit) normal = place.rotation * normal;
    return hit;
}

bool SphereHits(const btCollisionShape& shape, const Pose& place, Vec3 origin, float radius, Vec3 direction,
                float& distance, Vec3& point, Vec3& normal) {
    const btSphereShape ball(radius);
    if (Overlap(shape, place, ball, {origin, kNoRotation})) return false;
    const btTransform from(btQuaternion::getIdentity(), ToBullet(origin));
    const btTransform to(btQuaternion::getIdentity(), ToBullet(origin + direction * distance));
    btCollisionWorld::ClosestConvexResultCallback result(from.getOrigin(), to.getOrigin());
    btCollisionObject nobody;
    btCollisionWorld::objectQuerySingle(&ball, from, to, &nobody, &shape, ToBullet(place), result, 0);
    if (!result.hasHit()) return false;
    distance *= result.m_closestHitFraction;
    normal = FromBullet(result.m_hitNormalWorld);
    point = origin + direction * distance - normal * radius;
    return true;
}

bool Overlap(const btCollisionShape& shape, const Pose& place, const btConvexShape& other,
             const Pose& otherPlace) {
    // Bullet measures between the shapes without their margins, which are therefore added below.
    btGjkEpaSolver2::sResults result;
    const auto& own = static_cast<const btConvexShape&>(shape);
    const Vec3 guess = otherPlace.position - place.position;
    if (!btGjkEpaSolver2::Distance(&own, ToBullet(place), &other, ToBullet(otherPlace), ToBullet(guess),
                                   result))
        return true;
    return result.distance <= own.getMargin() + other.getMargin();
}

}  // namespace engine
