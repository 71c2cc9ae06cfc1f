#include "engine/physics/joint.h"

#include <btBulletDynamicsCommon.h>

#include <glm/gtx/quaternion.hpp>

#include "engine/physics/bullet_math.h"
#include "engine/physics/checks.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/simulation.h"
#include "engine/scene/scene_object.h"

namespace engine {

Joint::Joint() = default;
Joint::~Joint() = default;

void Joint::OnCreated() { TakeRest(); }
void Joint::OnEnabled() { Simulation::Current().Add(*this); }
void Joint::OnDisabled() { Simulation::Current().Remove(*this); }

void Joint::TakeRest() {
    const Pose other = connected_ ? connected_->Object().WorldPose() : Pose();
    rest_ = glm::conjugate(other.rotation) * Object().Rotation();
    anchor_ = connected_ ? connected_->Object().ToLocal(Object().Position()) : Object().Position();
}

void Joint::Changed() {
    if (index_ >= 0) Simulation::Current().Rebuild(*this);
}

void Joint::SetConnectedBody(Rigidbody* body) {
    connected_ = body;
    if (HasObject()) TakeRest();
    Changed();
}

void Joint::SetTwist(Vec3 axis, float lowest, float highest) {
    if (!AreNumbers("a twist", axis, lowest, highest)) return;
    if (Normalized(axis) != kZero) axis_ = Normalized(axis);
    lowestTwist_ = std::min(lowest, highest);
    highestTwist_ = std::max(lowest, highest);
    Changed();
}

void Joint::SetSwing(float degrees) {
    if (!AreNumbers("a swing", degrees)) return;
    swing_ = std::abs(degrees);
    Changed();
}

// --- in the simulation

void Simulation::Add(Joint& joint) {
    joint.index_ = static_cast<int>(joints_.size());
    joints_.push_back(&joint);
    Rebuild(joint);
}

void Simulation::Remove(Joint& joint) {
    if (joint.index_ < 0) return;
    Rebuild(joint);
    TakeFrom(joints_, joint);
}

// Removes the constraint now; the next step builds it again.
void Simulation::Rebuild(Joint& joint) {
    if (joint.constraint_) bullet_.removeConstraint(joint.constraint_.get());
    joint.constraint_ = nullptr;
    joint.rebuild_ = true;
    jointsOld_ = true;
}

void Simulation::BuildJoints() {
    for (Joint* joint : joints_)
        if (joint->rebuild_) Build(*joint);
}

void Simulation::Build(Joint& joint) {
    Rigidbody* own = joint.GetComponent<Rigidbody>();
    Rigidbody* other = joint.connected_.Get();
    if (!own || !own->inWorld_ || (other && !other->inWorld_) ||
        (own->kinematic_ && (!other || other->kinematic_)))
        return;
    joint.rebuild_ = false;
    // Bullet twists about the x axis of the frame, equally far to both sides. The frame on the other body is
    // therefore turned to the middle between the two limits.
    const Quat toAxis = glm::rotation(kRight, joint.axis_);
    const float middle = (joint.lowestTwist_ + joint.highestTwist_) / 2;
    const Pose ownFrame{kZero, toAxis};
    const Pose otherFrame{joint.anchor_ * (other ? other->Object().WorldScale() : kOne),
                          joint.rest_ * toAxis * AngleAxis(middle, kRight)};
    joint.constraint_ = std::make_unique<btConeTwistConstraint>(
        *own->body_, other ? *other->body_ : btTypedConstraint::getFixedBody(),
        ToBullet(ToLocal(own->center_, ownFrame)),
        ToBullet(other ? ToLocal(other->center_, otherFrame) : otherFrame));
    joint.constraint_->setLimit(Radians(joint.swing_), Radians(joint.swing_),
                                Radians(joint.highestTwist_ - joint.lowestTwist_) / 2);
    joint.constraint_->setUserConstraintPtr(&joint);
    bullet_.addConstraint(joint.constraint_.get(), true);
}

}  // namespace engine
