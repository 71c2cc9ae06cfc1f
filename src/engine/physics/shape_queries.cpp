#include "engine/physics/shape_queries.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <btBulletCollisionCommon.h>

#include "engine/physics/bullet_math.h"

namespace engine {

bool RayHits(const btCollisionShape& shape, const Pose& place, Vec3 origin, Vec3 direction, float& distance,
             Vec3& normal) {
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
