#include "engine/physics/capsule_box.h"

#include <btBulletDynamicsCommon.h>

#include "engine/physics/bullet_math.h"

namespace engine {
namespace {

// The straight middle of the capsule, seen from the box.
struct Segment {
    Vec3 start, way;
    Vec3 At(float part) const { return start + way * part; }
};

// How fast the distance to the box grows along the segment. It never falls from start to end.
float Growth(const Segment& segment, Vec3 half, float part) {
    const Vec3 point = segment.At(part);
    return glm::dot(point - glm::clamp(point, -half, half), segment.way);
}

// The part of the segment that is nearest to the box; the middle of it where a whole stretch is.
float Nearest(const Segment& segment, Vec3 half) {
    // Between these parts the growth is a straight line.
    float bends[8] = {0, 1};
    int count = 2;
    for (int axis = 0; axis < 3; ++axis) {
        if (segment.way[axis] == 0) continue;
        for (const float side : {-half[axis], half[axis]}) {
            const float part = (side - segment.start[axis]) / segment.way[axis];
            if (part > 0 && part < 1) bends[count++] = part;
        }
    }
    std::sort(bends, bends + count);
    float growth[8];
    for (int i = 0; i < count; ++i) growth[i] = Growth(segment, half, bends[i]);
    const auto zeroAfter = [&](int i) {
        return bends[i] + (bends[i + 1] - bends[i]) * growth[i] / (growth[i] - growth[i + 1]);
    };
    int first = 0, last = count - 1;
    while (first < count && growth[first] < 0) ++first;
    while (last >= 0 && growth[last] > 0) --last;
    const float from = first == 0 ? 0 : first == count ? 1 : zeroAfter(first - 1);
    const float to = last < 0 ? 0 : last == count - 1 ? 1 : zeroAfter(last);
    return (from + to) / 2;
}

bool Turns(const btCollisionObject& object) {
    const btRigidBody* body = btRigidBody::upcast(&object);
    return body && !body->getAngularFactor().isZero();
}

}  // namespace

void CapsuleBoxAlgorithm::processCollision(const btCollisionObjectWrapper* first,
                                           const btCollisionObjectWrapper* second,
                                           const btDispatcherInfo& info, btManifoldResult* result) {
    // Bullet makes the list of contacts the first time; what it found itself leans a little to some side.
    if (!getManifold()) {
        btConvexConvexAlgorithm::processCollision(first, second, info, result);
        result->getPersistentManifold()->clearManifold();
    }
    const bool capsuleFirst = first->getCollisionShape()->getShapeType() == CAPSULE_SHAPE_PROXYTYPE;
    const btCollisionObjectWrapper& capsuleSide = capsuleFirst ? *first : *second;
    const btCollisionObjectWrapper& boxSide = capsuleFirst ? *second : *first;
    const auto& capsule = static_cast<const btCapsuleShape&>(*capsuleSide.getCollisionShape());
    const auto& box = static_cast<const btBoxShape&>(*boxSide.getCollisionShape());
    const btTransform& boxPlace = boxSide.getWorldTransform();
    const Vec3 half = FromBullet(box.getHalfExtentsWithMargin());
    const float radius = capsule.getRadius();

    const btVector3 along =
        capsuleSide.getWorldTransform().getBasis().getColumn(capsule.getUpAxis()) * capsule.getHalfHeight();
    const btVector3 middle = capsuleSide.getWorldTransform().getOrigin();
    const Segment segment{FromBullet(boxPlace.invXform(middle - along)),
                          FromBullet((along * 2) * boxPlace.getBasis())};
    const float reach = radius + getManifold()->getContactBreakingThreshold();
    bool touches = false;
    const auto touch = [&](float part) {
        const Vec3 point = segment.At(part), onBox = glm::clamp(point, -half, half);
        const float distance = glm::distance(point, onBox);
        // A side stops it just before they touch. An edge must not: whoever glides along a wall comes near
        // the edge of its next piece, which is not in his way.
        const bool isEdge = (point.x != onBox.x) + (point.y != onBox.y) + (point.z != onBox.z) > 1;
        if (distance > (isEdge ? radius : reach)) return true;
        if (distance < 1e-4f) return false;  // too deep to tell which way is out
        touches = true;
        const btVector3 out = boxPlace.getBasis() * ToBullet((point - onBox) / distance);
        if (capsuleFirst) {
            result->addContactPoint(out, boxPlace * ToBullet(onBox), distance - radius);
        } else {
            result->addContactPoint(-out, boxPlace * ToBullet(point) - out * radius, distance - radius);
        }
        return true;
    };

    result->setPersistentManifold(const_cast<btPersistentManifold*>(getManifold()));
    if (!touch(Nearest(segment, half)))
        return btConvexConvexAlgorithm::processCollision(first, second, info, result);
    // What can topple rests on both ends when it lies.
    if (Turns(*capsuleSide.getCollisionObject())) touch(0), touch(1);
    if (sharesContacts_) return;
    // Bullet keeps a contact while it is near, and an edge that is left would hold it back for good.
    if (!touches) return result->getPersistentManifold()->clearManifold();
    result->refreshContactPoints();
}

CapsuleBoxAlgorithm::Maker::Maker(btDefaultCollisionConfiguration& configuration)
    : solver_(static_cast<btConvexConvexAlgorithm::CreateFunc*>(
                  configuration.getCollisionAlgorithmCreateFunc(CAPSULE_SHAPE_PROXYTYPE, BOX_SHAPE_PROXYTYPE))
                  ->m_pdSolver) {}

btCollisionAlgorithm* CapsuleBoxAlgorithm::Maker::CreateCollisionAlgorithm(
    btCollisionAlgorithmConstructionInfo& info, const btCollisionObjectWrapper* first,
    const btCollisionObjectWrapper* second) {
    void* memory = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(CapsuleBoxAlgorithm));
    return new (memory) CapsuleBoxAlgorithm(info, first, second, solver_);
}

}  // namespace engine
