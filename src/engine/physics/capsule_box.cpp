#include "engine/physics/capsule_box.h"

#include <btBulletDynamicsCommon.h>

#include "engine/physics/bullet_math.h"

namespace engine {
namespace {

// The middle line of the capsule, in the box's space.
struct Segment {
    Vec3 start, way;
    Vec3 At(float part) const { return start + way * part; }
};

// The derivative of half the squared distance to the box, at a fraction of the segment. It never decreases
// from start to end.
float Growth(const Segment& segment, Vec3 half, float part) {
    const Vec3 point = segment.At(part);
    return glm::dot(point - glm::clamp(point, -half, half), segment.way);
}

// The fraction of the segment (0 to 1) at which it is nearest to the box; the middle if a whole stretch is
// equally near.
float Nearest(const Segment& segment, Vec3 half) {
    // The derivative is linear between these fractions.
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
    // Only Bullet's own search can create the list of contacts. What it found is dropped as not exact enough.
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
        // A side of the box stops the capsule just before they touch. An edge must not: a character that
        // slides along a wall comes near the edge of the wall's next box, which isn't in the way.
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
    // A body that can topple needs a contact at both ends of the capsule to lie on.
    if (Turns(*capsuleSide.getCollisionObject())) touch(0), touch(1);
    if (sharesContacts_) return;
    // Bullet keeps a contact while the two stay near, so an edge would go on blocking a capsule that left it.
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
