#include "engine/animation/ragdoll.h"

#include "engine/animation/animator.h"
#include "engine/animation/skeleton.h"
#include "engine/physics/collider.h"
#include "engine/physics/joint.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"

namespace engine {
namespace {

// One body of the ragdoll. Its joint turns about the axis from ear to ear, where angles below 0 bring arms
// and thighs forward, and leans to every side by up to `swing`.
struct BodyPlan {
    Bone bone;
    Bone parent;                           // the next body towards the hips
    float mass;                            // fraction of the whole
    float pace;                            // its speed when the ragdoll is thrown, times that of the hips
    float lowestTurn, highestTurn, swing;  // degrees
};
constexpr BodyPlan kPlan[] = {
    {Bone::Hips, Bone::Hips, 0.2f, 1, 0, 0, 0},
    {Bone::Spine2, Bone::Hips, 0.26f, 1.3f, -25, 50, 25},
    {Bone::Head, Bone::Spine2, 0.1f, 1.5f, -35, 40, 30},
    {Bone::LeftArm, Bone::Spine2, 0.04f, 1.2f, -150, 50, 70},
    {Bone::LeftForeArm, Bone::LeftArm, 0.03f, 1.2f, -130, 0, 8},
    {Bone::RightArm, Bone::Spine2, 0.04f, 1.2f, -150, 50, 70},
    {Bone::RightForeArm, Bone::RightArm, 0.03f, 1.2f, -130, 0, 8},
    {Bone::LeftUpLeg, Bone::Hips, 0.09f, 0.8f, -100, 30, 35},
    {Bone::LeftLeg, Bone::LeftUpLeg, 0.06f, 0.5f, 0, 130, 6},
    {Bone::RightUpLeg, Bone::Hips, 0.09f, 0.8f, -100, 30, 35},
    {Bone::RightLeg, Bone::RightUpLeg, 0.06f, 0.5f, 0, 130, 6},
};

Collider& AddCapsule(SceneObject& bone, Vec3 center, float radius, float height, CapsuleCollider::Axis axis) {
    return bone.AddComponent<CapsuleCollider>([&](CapsuleCollider& capsule) {
        capsule.SetCenter(center);
        capsule.SetRadius(radius);
        capsule.SetHeight(std::max(height, radius * 2));
        capsule.SetDirection(axis);
        capsule.SetEnabled(false);
    });
}

Collider& AddShape(SceneObject& object, Bone bone, const BodyMeasures& m) {
    using Axis = CapsuleCollider::Axis;
    const auto limb = [&](float length, float radius) -> Collider& {
        return AddCapsule(object, {0, -length / 2, 0}, radius, length + radius, Axis::Y);
    };
    switch (bone) {
        case Bone::Hips:
            return AddCapsule(object, kZero, 0.12f, m.hipWidth + 0.2f, Axis::X);
        case Bone::Spine2:
            return AddCapsule(object, {0, m.shoulderHeight / 2, 0}, 0.13f, m.shoulderWidth * 0.9f, Axis::X);
        case Bone::Head:
            return object.AddComponent<SphereCollider>([&](SphereCollider& skull) {
                skull.SetCenter({0, m.headSize / 2, 0});
                skull.SetRadius(m.headSize * 0.42f);
                skull.SetEnabled(false);
            });
        case Bone::LeftArm:
        case Bone::RightArm:
            return limb(m.upperArm, 0.07f);
        case Bone::LeftForeArm:
        case Bone::RightForeArm:
            return limb(m.lowerArm + m.hand, 0.065f);
        case Bone::LeftUpLeg:
        case Bone::RightUpLeg:
            return limb(m.upperLeg, 0.085f);
        default:
            return limb(m.lowerLeg + m.foot, 0.075f);
    }
}

}  // namespace

Ragdoll& Ragdoll::Build(Skeleton& skeleton, float mass) {
    // The limbs of a heap of bodies do not push each other: it lies still sooner, and costs less.
    Physics::Current().SetCollides(layers::kCorpses, layers::kCorpses, false);
    // Living bodies walk through corpses, and are not stopped by the colliders on their own bones.
    Physics::Current().SetCollides(layers::kCorpses, layers::kLivingBodies, false);
    Physics::Current().SetCollides(layers::kLooseParts, layers::kLivingBodies, false);
    // The limits of joints count from the pose in which they are created, which has to be the rest pose.
    const BodyPose pose = skeleton.CurrentPose();
    skeleton.Take(BodyPose::Rest());
    Ragdoll& doll = skeleton.Object().AddComponent<Ragdoll>();
    for (const BodyPlan& plan : kPlan) {
        SceneObject& bone = skeleton[plan.bone];
        bone.SetLayer(layers::kCorpses);
        doll.colliders_.push_back(&AddShape(bone, plan.bone, skeleton.Measures()));
        doll.bodies_.push_back(&bone.AddComponent<Rigidbody>([&](Rigidbody& body) {
            body.SetMass(mass * plan.mass);
            body.SetAngularDrag(5);
            body.SetDrag(0.1f);
            // Limbs can tremble for ever at the limits of their joints. They count as at rest all the same.
            body.SetRestingSpin(360);
            body.SetKinematic(true);
            body.SetEnabled(false);
        }));
        if (plan.bone == Bone::Hips) continue;
        Rigidbody* parent = doll.Body(plan.parent);
        doll.joints_.push_back(&bone.AddComponent<Joint>([&](Joint& joint) {
            joint.SetConnectedBody(parent);
            joint.SetTwist(kRight, plan.lowestTurn, plan.highestTurn);
            joint.SetSwing(plan.swing);
            joint.SetEnabled(false);
        }));
    }
    skeleton.Take(pose);
    return doll;
}

Rigidbody* Ragdoll::Body(Bone bone) const {
    for (size_t i = 0; i < bodies_.size(); ++i)
        if (kPlan[i].bone == bone) return bodies_[i].Get();
    return nullptr;
}

void Ragdoll::Switch(bool bodies, bool kinematic) {
    for (const Ref<Rigidbody>& body : bodies_) {
        if (!body) continue;
        body->SetKinematic(kinematic);
        body->SetEnabled(bodies);
    }
    for (const Ref<Collider>& collider : colliders_)
        if (collider) collider->SetEnabled(bodies);
    for (const Ref<Joint>& joint : joints_)
        if (joint) joint->SetEnabled(bodies && !kinematic);
}

void Ragdoll::GoLimp(Vec3 velocity) {
    if (Animator* animator = Object().GetComponentInParents<Animator>()) animator->SetEnabled(false);
    limp_ = true;
    Switch(true, false);
    // The chest flies ahead and the legs stay behind, so that the body topples in the direction of the throw.
    // But seen from above, a body whose head points up the screen seems to stand, so a body thrown up the
    // screen, or not thrown at all, topples to a side.
    constexpr float kAside = 8;  // m/s
    const Vec3 topple = velocity.z >= 0 ? kRight * std::copysign(kAside, velocity.x) : velocity;
    for (size_t i = 0; i < bodies_.size(); ++i)
        if (bodies_[i]) bodies_[i]->SetVelocity(velocity + topple * (kPlan[i].pace - 1));
}

void Ragdoll::Freeze() {
    limp_ = false;
    Switch(false, true);
}

void Ragdoll::StandUp() {
    Freeze();
    if (Animator* animator = Object().GetComponentInParents<Animator>()) animator->SetEnabled(true);
}

void Ragdoll::SetSolid(bool solid) {
    if (!limp_) Switch(solid, true);
}

}  // namespace engine
