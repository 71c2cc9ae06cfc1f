#include "engine/physics/rigidbody.h"

#include "engine/core/time.h"
#include "engine/physics/bullet_math.h"
#include "engine/physics/checks.h"
#include "engine/physics/collider.h"
#include "engine/physics/simulation.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {
// Bullet's damping is the fraction of the velocity that is lost in a second.
float Damping(float dragPerSecond) { return 1 - std::exp(-dragPerSecond); }

btRigidBody::btRigidBodyConstructionInfo AtRest(float angularDrag) {
    btRigidBody::btRigidBodyConstructionInfo info(1, nullptr, nullptr, btVector3(1, 1, 1));
    info.m_linearSleepingThreshold = 0.15f;
    info.m_angularSleepingThreshold = 0.3f;
    info.m_angularDamping = Damping(angularDrag);
    return info;
}

// A force lasts as long as the tick in which it is given, but Bullet lets it act through a whole step. This
// is the factor between the two.
float PartOfStep() { return Time::Delta() / Time::kPhysicsStep; }
}  // namespace

Rigidbody::Rigidbody() : body_(std::make_unique<btRigidBody>(AtRest(angularDrag_))) {}
Rigidbody::~Rigidbody() = default;

void Rigidbody::OnEnabled() { Simulation::Current().Add(*this); }
void Rigidbody::OnDisabled() { Simulation::Current().Remove(*this); }

void Rigidbody::OnObjectChanged(ObjectChange change) {
    if (index_ < 0) return;
    if (change == ObjectChange::Place) {
        Simulation::Current().Moved(*this);
    } else if (change == ObjectChange::Parent) {
        Changed();
    }
}

void Rigidbody::Changed() {
    if (index_ >= 0) Simulation::Current().Rebuild(*this);
}

// Bullet's body as the game last described it.
btRigidBody& Rigidbody::Ready() const {
    if (index_ >= 0) Simulation::Current().Sync();
    return *body_;
}

void Rigidbody::SetKinematic(bool kinematic) {
    if (kinematic == kinematic_) return;
    kinematic_ = kinematic;
    body_->setLinearVelocity(btVector3(0, 0, 0));
    body_->setAngularVelocity(btVector3(0, 0, 0));
    body_->clearForces();  // or the last step's forces would act once the body is dynamic again
    velocityBefore_ = kZero;
    Changed();
}

void Rigidbody::SetMass(float kilograms) {
    if (!AreNumbers("a mass", kilograms)) return;
    mass_ = std::max(kilograms, 0.001f);
    Changed();
}

void Rigidbody::SetGravity(bool uses) {
    if (uses == gravity_) return;
    gravity_ = uses;
    Changed();
}

void Rigidbody::SetInterpolated(bool interpolated) { interpolated_ = interpolated; }

void Rigidbody::SetDetectsCollisions(bool detects) {
    if (detects == detects_) return;
    detects_ = detects;
    if (index_ < 0) return;
    for (Collider* collider : colliders_) Simulation::Current().Rebuild(*collider);
}

void Rigidbody::FreezeRotation(bool x, bool y, bool z) {
    turns_ = {x ? 0 : 1, y ? 0 : 1, z ? 0 : 1};
    body_->setAngularFactor(ToBullet(turns_));
    body_->setAngularVelocity(body_->getAngularVelocity() * ToBullet(turns_));
}

void Rigidbody::SetDrag(float perSecond) {
    if (!AreNumbers("a drag", perSecond)) return;
    drag_ = std::max(perSecond, 0.0f);
    body_->setDamping(Damping(drag_), Damping(angularDrag_));
}

void Rigidbody::SetAngularDrag(float perSecond) {
    if (!AreNumbers("a drag", perSecond)) return;
    angularDrag_ = std::max(perSecond, 0.0f);
    body_->setDamping(Damping(drag_), Damping(angularDrag_));
}

Vec3 Rigidbody::Velocity() const {
    return kinematic_ ? velocityBefore_ : FromBullet(body_->getLinearVelocity());
}

void Rigidbody::SetVelocity(Vec3 velocity) {
    if (kinematic_ || !AreNumbers("a velocity", velocity)) return;
    body_->setLinearVelocity(ToBullet(velocity));
    if (velocity != kZero) body_->activate();
}

Vec3 Rigidbody::AngularVelocity() const {
    const Vec3 radians = FromBullet(body_->getAngularVelocity());
    return {Degrees(radians.x), Degrees(radians.y), Degrees(radians.z)};
}

void Rigidbody::SetAngularVelocity(Vec3 velocity) {
    if (kinematic_ || !AreNumbers("an angular velocity", velocity)) return;
    const Vec3 radians{Radians(velocity.x), Radians(velocity.y), Radians(velocity.z)};
    body_->setAngularVelocity(ToBullet(radians * turns_));
    if (velocity != kZero) body_->activate();
}

Vec3 Rigidbody::CenterOfMass() const { return FromBullet(Ready().getWorldTransform().getOrigin()); }

void Rigidbody::AddForce(Vec3 newtons) {
    if (kinematic_ || !AreNumbers("a force", newtons)) return;
    Ready().activate();
    body_->applyCentralForce(ToBullet(newtons * PartOfStep()));
}

void Rigidbody::AddTorque(Vec3 newtonMetres) {
    if (kinematic_ || !AreNumbers("a torque", newtonMetres)) return;
    Ready().activate();
    body_->applyTorque(ToBullet(newtonMetres * PartOfStep()));
}

void Rigidbody::AddImpulse(Vec3 newtonSeconds) {
    if (kinematic_ || !AreNumbers("an impulse", newtonSeconds)) return;
    Ready().activate();
    body_->applyCentralImpulse(ToBullet(newtonSeconds));
}

void Rigidbody::AddImpulseAt(Vec3 newtonSeconds, Vec3 point) {
    if (kinematic_ || !AreNumbers("an impulse", newtonSeconds, point)) return;
    Ready().activate();
    body_->applyImpulse(ToBullet(newtonSeconds), ToBullet(point - CenterOfMass()));
}

void Rigidbody::Teleport(Vec3 position) { Teleport({position, Object().Rotation()}); }
void Rigidbody::Teleport(const Pose& pose) { Simulation::Current().Teleport(*this, pose); }

bool Rigidbody::IsAsleep() const { return !kinematic_ && inWorld_ && !body_->isActive(); }

void Rigidbody::SetRestingSpin(float degreesPerSecond) {
    if (!AreNumbers("a spin", degreesPerSecond)) return;
    body_->setSleepingThresholds(body_->getLinearSleepingThreshold(), Radians(degreesPerSecond));
}

void Rigidbody::WakeUp() {
    if (!kinematic_) Ready().activate(true);
}

}  // namespace engine
