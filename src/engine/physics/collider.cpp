#include "engine/physics/collider.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <btBulletCollisionCommon.h>

#include "engine/physics/bullet_math.h"
#include "engine/physics/checks.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/shape_queries.h"
#include "engine/physics/simulation.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

constexpr float kSmallest = 0.001f;  // metres; nothing is flatter, not even an object scaled to zero
constexpr float kMargin = 0.01f;     // metres by which Bullet rounds edges

void AppendTriangle(std::vector<Vec3>& points, Vec3 a, Vec3 b, Vec3 c) {
    points.push_back(a);
    points.push_back(b);
    points.push_back(c);
}

// Appends the surface of a convex shape as triangles that face outwards.
void AppendConvex(const btConvexShape& shape, const Pose& place, std::vector<Vec3>& points) {
    btShapeHull hull(&shape);
    hull.buildHull(0);
    Vec3 middle(0);
    for (int i = 0; i < hull.numVertices(); ++i) middle += FromBullet(hull.getVertexPointer()[i]);
    middle /= static_cast<float>(std::max(hull.numVertices(), 1));
    for (int i = 0; i + 2 < hull.numIndices(); i += 3) {
        const auto corner = [&](int n) {
            return FromBullet(hull.getVertexPointer()[hull.getIndexPointer()[n]]);
        };
        const Vec3 a = corner(i), b = corner(i + 1), c = corner(i + 2);
        const bool outward = glm::dot(glm::cross(b - a, c - a), a - middle) > 0;
        AppendTriangle(points, ToWorld(place, {a, kNoRotation}).position,
                       ToWorld(place, {outward ? b : c, kNoRotation}).position,
                       ToWorld(place, {outward ? c : b, kNoRotation}).position);
    }
}

}  // namespace

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnEnabled() { Simulation::Current().Add(*this); }
void Collider::OnDisabled() { Simulation::Current().Remove(*this); }

void Collider::OnObjectChanged(ObjectChange change) {
    if (index_ < 0) return;
    if (change == ObjectChange::Place) {
        Simulation::Current().Moved(*this);
    } else {
        ShapeChanged();
    }
}

void Collider::ShapeChanged() {
    if (index_ >= 0) Simulation::Current().Rebuild(*this);
}

void Collider::SetTrigger(bool trigger) {
    if (trigger == trigger_) return;
    trigger_ = trigger;
    ShapeChanged();
}

void Collider::SetCenter(Vec3 center) {
    if (!AreNumbers("a collider's centre", center)) return;
    center_ = center;
    ShapeChanged();
}

void Collider::SetFriction(float friction) {
    if (!AreNumbers("a friction", friction)) return;
    friction_ = std::max(friction, 0.0f);
    ShapeChanged();
}

Rigidbody* Collider::Body() const {
    if (index_ >= 0) Simulation::Current().Sync();
    return body_;
}

Bounds Collider::WorldBounds() const {
    if (index_ >= 0) Simulation::Current().Sync();
    if (!shape_) return {Object().Position(), Object().Position()};
    btVector3 low, high;
    shape_->getAabb(ToBullet(Simulation::PlaceOf(*this)), low, high);
    return {FromBullet(low), FromBullet(high)};
}

bool Collider::Raycast(Vec3 origin, Vec3 direction, RayHit& hit, float maxDistance) const {
    if (!AreNumbers("a ray", origin, direction, maxDistance)) return false;
    if (index_ >= 0) Simulation::Current().Sync();
    direction = Normalized(direction);
    if (!shape_ || direction == kZero) return false;
    float distance = maxDistance;
    if (!RayHits(*shape_, Simulation::PlaceOf(*this), origin, direction, distance, hit.normal)) return false;
    hit.distance = distance;
    hit.point = origin + direction * distance;
    hit.collider = const_cast<Collider*>(this);
    return true;
}

void Collider::AppendTriangles(std::vector<Vec3>& points) const {
    if (index_ >= 0) Simulation::Current().Sync();
    if (!shape_) return;
    const Pose place = Simulation::PlaceOf(*this);
    if (shape_->getShapeType() == BOX_SHAPE_PROXYTYPE) {
        const Vec3 half = FromBullet(static_cast<const btBoxShape&>(*shape_).getHalfExtentsWithMargin());
        for (int axis = 0; axis < 3; ++axis) {
            for (float side : {-1.0f, 1.0f}) {
                Vec3 out(0), u(0), v(0);
                out[axis] = half[axis] * side;
                u[(axis + 1) % 3] = half[(axis + 1) % 3] * side;
                v[(axis + 2) % 3] = half[(axis + 2) % 3];
                const auto corner = [&](float a, float b) {
                    return place.position + place.rotation * (out + u * a + v * b);
                };
                AppendTriangle(points, corner(-1, -1), corner(1, -1), corner(1, 1));
                AppendTriangle(points, corner(-1, -1), corner(1, 1), corner(-1, 1));
            }
        }
    } else {
        AppendConvex(static_cast<const btConvexShape&>(*shape_), place, points);
    }
}

// --- the shapes

void BoxCollider::SetSize(Vec3 size) {
    if (!AreNumbers("a box's size", size)) return;
    size_ = glm::abs(size);
    ShapeChanged();
}

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape(Vec3 scale) const {
    const Vec3 half = glm::max(size_ * scale * 0.5f, Vec3(kSmallest));
    auto shape = std::make_unique<btBoxShape>(ToBullet(half));
    shape->setMargin(std::min({kMargin, half.x / 2, half.y / 2, half.z / 2}));
    return shape;
}

void SphereCollider::SetRadius(float radius) {
    if (!AreNumbers("a radius", radius)) return;
    radius_ = std::abs(radius);
    ShapeChanged();
}

std::unique_ptr<btCollisionShape> SphereCollider::MakeShape(Vec3 scale) const {
    const float largest = std::max({scale.x, scale.y, scale.z});
    return std::make_unique<btSphereShape>(std::max(radius_ * largest, kSmallest));
}

void CapsuleCollider::SetRadius(float radius) {
    if (!AreNumbers("a radius", radius)) return;
    radius_ = std::abs(radius);
    ShapeChanged();
}

void CapsuleCollider::SetHeight(float height) {
    if (!AreNumbers("a height", height)) return;
    height_ = std::abs(height);
    ShapeChanged();
}

void CapsuleCollider::SetDirection(Axis axis) {
    axis_ = axis;
    ShapeChanged();
}

std::unique_ptr<btCollisionShape> CapsuleCollider::MakeShape(Vec3 scale) const {
    const int along = static_cast<int>(axis_);
    const float wide = std::max(scale[(along + 1) % 3], scale[(along + 2) % 3]);
    const float radius = std::max(radius_ * wide, kSmallest);
    const float straight = std::max(height_ * scale[along] - 2 * radius, 0.0f);
    switch (axis_) {
        case Axis::X:
            return std::make_unique<btCapsuleShapeX>(radius, straight);
        case Axis::Y:
            return std::make_unique<btCapsuleShape>(radius, straight);
        case Axis::Z:
            return std::make_unique<btCapsuleShapeZ>(radius, straight);
    }
    return nullptr;
}

}  // namespace engine
