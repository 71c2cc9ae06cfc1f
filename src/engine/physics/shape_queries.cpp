#include "engine/physics/shape_queries.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <btBulletCollisionCommon.h>

#include "engine/physics/bullet_math.h"

namespace engine {

namespace {

// The usual shapes are solved exactly, in their own space; Bullet searches its way to the hit step by step.
// They all keep `distance` and `normal` unless they are hit earlier.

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
    if (glm::distance(origin, up * height) < radius) return false;  // it starts inside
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
    const int type = shape.getShapeType();
    if (type == BOX_SHAPE_PROXYTYPE || type == SPHERE_SHAPE_PROXYTYPE || type == CAPSULE_SHAPE_PROXYTYPE) {
        const Quat turnBack = glm::conjugate(place.rotation);
        const Vec3 from = turnBack * (origin - place.position), way = turnBack * direction;
        bool hit = false;
        if (type == BOX_SHAPE_PROXYTYPE) {
            const Vec3 half = FromBullet(static_cast<const btBoxShape&>(shape).getHalfExtentsWithMargin());
            hit = RayHitsBox(half, from, way, distance, normal);
        } else if (type == SPHERE_SHAPE_PROXYTYPE) {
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
    const btTransform from(btQuaternion::getIdentity(), ToBullet(origin));
    const btTransform to(btQuaternion::getIdentity(), ToBullet(origin + direction * distance));
    btCollisionWorld::ClosestRayResultCallback result(from.getOrigin(), to.getOrigin());
    btCollisionObject nobody;
    btCollisionWorld::rayTestSingle(from, to, &nobody, &shape, ToBullet(place), result);
    if (!result.hasHit()) return false;
    distance *= result.m_closestHitFraction;
    normal = FromBullet(result.m_hitNormalWorld);
    return true;
}

bool SphereHits(const btCollisionShape& shape, const Pose& place, Vec3 origin, float radius, Vec3 direction,
                float& distance, Vec3& point, Vec3& normal) {
    const btSphereShape ball(radius);
    if (shape.isConvex() && Overlap(shape, place, ball, {origin, kNoRotation})) return false;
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

namespace {
bool ConvexOverlap(const btConvexShape& a, const btTransform& aPlace, const btConvexShape& b,
                   const btTransform& bPlace) {
    // Measures between the shapes without their rounded skins.
    btGjkEpaSolver2::sResults result;
    const btVector3 guess = bPlace.getOrigin() - aPlace.getOrigin();
    if (!btGjkEpaSolver2::Distance(&a, aPlace, &b, bPlace, guess, result)) return true;
    return result.distance <= a.getMargin() + b.getMargin();
}
}  // namespace

bool Overlap(const btCollisionShape& shape, const Pose& place, const btConvexShape& other,
             const Pose& otherPlace) {
    const btTransform own = ToBullet(place), others = ToBullet(otherPlace);
    if (shape.isConvex()) return ConvexOverlap(static_cast<const btConvexShape&>(shape), own, other, others);

    struct Triangles final : btTriangleCallback {
        void processTriangle(btVector3* corners, int, int) override {
            if (hit) return;
            btTriangleShape triangle(corners[0], corners[1], corners[2]);
            triangle.setMargin(0);
            hit = ConvexOverlap(triangle, *own, *other, *others);
        }
        const btConvexShape* other;
        const btTransform *own, *others;
        bool hit = false;
    } triangles;
    triangles.other = &other;
    triangles.own = &own;
    triangles.others = &others;
    btVector3 low, high;
    other.getAabb(own.inverse() * others, low, high);
    static_cast<const btConcaveShape&>(shape).processAllTriangles(&triangles, low, high);
    return triangles.hit;
}

}  // namespace engine
