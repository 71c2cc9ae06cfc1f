#pragma once
#include <memory>

#include "engine/core/ref.h"
#include "engine/scene/component.h"

class btConeTwistConstraint;

namespace engine {

class Rigidbody;

// Ties the body of its object to another body, at the object's position. The limits of twist and swing count
// from how the two stood when they were joined. With a swing of 0 it is a hinge. The two bodies do not
// collide with each other.
class Joint final : public Component {
public:
    Joint();
    ~Joint() override;

    void SetConnectedBody(Rigidbody* body);  // null holds it to a place in the world
    // The axis of the twist, in this object's space, and how far it may go, in degrees.
    void SetTwist(Vec3 axis, float lowest, float highest);
    // How far the twist's axis may lean to each side, in degrees.
    void SetSwing(float degrees);

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Simulation;
    void TakeRest();
    void Changed();

    Ref<Rigidbody> connected_;
    Vec3 anchor_{0};  // the point that holds the two together, in the other body's space or in the world
    Vec3 axis_{1, 0, 0};
    float lowestTwist_ = -20, highestTwist_ = 20;
    float swing_ = 40;
    Quat rest_{1, 0, 0, 0};  // of this object relative to the other body, when joined

    int index_ = -1;  // in the list of joints
    bool rebuild_ = true;
    std::unique_ptr<btConeTwistConstraint> constraint_;
};

}  // namespace engine
