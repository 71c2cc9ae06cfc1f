#include "engine/physics/smooth_contacts.h"

#include <btBulletCollisionCommon.h>

namespace engine {
namespace {

// A body that lies flat against a wall leans at most this far (as a cosine) towards the edge of the next
// piece; what leans further is a real corner.
constexpr float kFlat = 0.93f;

void Straighten(const btCollisionObjectWrapper& piece, btManifoldPoint& point) {
    if (!(piece.getCollisionObject()->getCollisionFlags() & btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK) ||
        piece.getCollisionShape()->getShapeType() != BOX_SHAPE_PROXYTYPE)
        return;
    const btMatrix3x3& axes = piece.getWorldTransform().getBasis();
    const btVector3 local = point.m_normalWorldOnB * axes;
    const int axis = local.absolute().maxAxis();
    if (std::abs(local[axis]) < kFlat) return;
    point.m_normalWorldOnB = axes.getColumn(axis) * (local[axis] < 0 ? -1.0f : 1.0f);
}

bool ContactAdded(btManifoldPoint& point, const btCollisionObjectWrapper* first, int, int,
                  const btCollisionObjectWrapper* second, int, int) {
    Straighten(*first, point);
    Straighten(*second, point);
    return true;
}

}  // namespace

void SmoothStaticContacts() { gContactAddedCallback = &ContactAdded; }

}  // namespace engine
