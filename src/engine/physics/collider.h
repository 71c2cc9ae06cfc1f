#pragma once
#include <memory>
#include <vector>

#include "engine/physics/layers.h"
#include "engine/scene/component.h"

class btCollisionObject;
class btCollisionShape;

namespace engine {

class Rigidbody;
struct RayHit;

// The shape of an object for physics. Colliders belong to the nearest Rigidbody on their object or above it;
// without one they are part of the static level, which costs nothing while it stands still.
//
// A trigger lets everything through and tells both sides who is inside: OnTriggerEnter, Stay, Exit. It
// notices solid colliders only, and only when one of the two has a Rigidbody.
class Collider : public Component {
public:
    Collider();
    ~Collider() override;

    bool IsTrigger() const { return trigger_; }
    void SetTrigger(bool trigger);
    // Where the shape's middle lies, in the object's space.
    Vec3 Center() const { return center_; }
    void SetCenter(Vec3 center);
    // 0 slides for ever. When two things touch, their frictions are multiplied. A body has the lowest
    // friction of its colliders.
    void SetFriction(float friction);

    // The body that carries this; null for a part of the static level.
    Rigidbody* Body() const;
    // The box around the shape, in the world.
    Bounds WorldBounds() const;
    // Tests the ray against this collider alone, also when it is a trigger.
    bool Raycast(Vec3 origin, Vec3 direction, RayHit& hit, float maxDistance = 1000) const;
    // Adds the surface, in the world, as triangles: three points each. Round shapes come out angular.
    void AppendTriangles(std::vector<Vec3>& points) const;

protected:
    virtual std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const = 0;  // in the object's scale
    void ShapeChanged();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnObjectChanged(ObjectChange change) override;

private:
    friend class ContactList;
    friend class Rigidbody;
    friend class Simulation;

    Vec3 center_{0};
    float friction_ = 0.6f;
    bool trigger_ = false;

    // --- kept by the simulation
    int number_ = 0;  // order of coming to the world: keeps every result the same in every run
    int index_ = -1;  // in the list of colliders; -1 when the simulation does not know this
    int queueIndex_ = -1;
    bool moved_ = false;
    bool rebuild_ = false;  // the shape, its layer or its body changed
    int contacts_ = 0;
    int firstContact_ = -1;     // index in the list of contacts
    uint32_t contactStep_ = 0;  // the step of ContactList for which firstContact_ holds
    Rigidbody* body_ = nullptr;
    Vec3 scale_{0};  // the object's scale for which the shape was made
    Pose place_;  // of the shape: for a solid part of a body relative to the body's object, else in the world
    std::unique_ptr<btCollisionShape> shape_;
    std::unique_ptr<btCollisionObject> object_;  // null for a solid part of a body
};

class BoxCollider final : public Collider {
public:
    Vec3 Size() const { return size_; }
    void SetSize(Vec3 size);  // whole lengths of the edges

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    Vec3 size_{1};
};

class SphereCollider final : public Collider {
public:
    float Radius() const { return radius_; }
    void SetRadius(float radius);

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    float radius_ = 0.5f;
};

class CapsuleCollider final : public Collider {
public:
    enum class Axis { X, Y, Z };

    float Radius() const { return radius_; }
    void SetRadius(float radius);
    float Height() const { return height_; }
    void SetHeight(float height);  // from tip to tip
    Axis Direction() const { return axis_; }
    void SetDirection(Axis axis);

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    float radius_ = 0.5f;
    float height_ = 2;
    Axis axis_ = Axis::Y;
};

}  // namespace engine
