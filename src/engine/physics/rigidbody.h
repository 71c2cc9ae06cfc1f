#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"

class btCollisionShape;
class btRigidBody;

namespace engine {

class Collider;

// Lets an object move by the laws of physics, or, kinematic, by the game while it pushes others aside. The
// colliders on the object and below it, up to the next Rigidbody, are its shape.
//
// Between two physics steps the object is shown on its way from one to the next. The game may also set the
// object's position itself. A dynamic body then stops at the walls of the level, and a projectile (a body
// that has only triggers) at the first solid collider, where its trigger callbacks run. Other kinematic
// bodies go wherever they are put. More than kLongestMove in a step is a teleport, which nothing stops.
class Rigidbody final : public Component {
public:
    static constexpr float kLongestMove = 4;  // metres a step; 200 m/s

    Rigidbody();
    ~Rigidbody() override;

    bool IsKinematic() const { return kinematic_; }
    void SetKinematic(bool kinematic);  // starts at rest when it becomes dynamic again
    float Mass() const { return mass_; }
    void SetMass(float kilograms);
    bool UsesGravity() const { return gravity_; }
    void SetGravity(bool uses);
    // Whether it is shown between two steps; off, it jumps from step to step.
    bool IsInterpolated() const { return interpolated_; }
    void SetInterpolated(bool interpolated);
    // Off: its colliders touch nothing and no ray finds them.
    void SetDetectsCollisions(bool detects);
    // Axes of the world about which the body never turns by itself; the game may still turn it.
    void FreezeRotation(bool x = true, bool y = true, bool z = true);
    float Drag() const { return drag_; }
    void SetDrag(float perSecond);  // at 1 about a third of the velocity is left after a second
    float AngularDrag() const { return angularDrag_; }
    void SetAngularDrag(float perSecond);

    Vec3 Velocity() const;  // m/s; of a kinematic body, how it was moved in the last step
    void SetVelocity(Vec3 velocity);
    Vec3 AngularVelocity() const;  // degrees a second about each axis of the world
    void SetAngularVelocity(Vec3 velocity);
    Vec3 CenterOfMass() const;

    // These, like the velocities, do nothing to a kinematic body.
    void AddForce(Vec3 newtons);          // for as long as the running tick or step lasts
    void AddTorque(Vec3 newtonMetres);    // the same
    void AddImpulse(Vec3 newtonSeconds);  // at once
    void AddImpulseAt(Vec3 newtonSeconds, Vec3 point);

    // Puts the object there, whatever stands in between.
    void Teleport(Vec3 position);
    void Teleport(const Pose& pose);

    // A body at rest falls asleep, until something touches or moves it.
    bool IsAsleep() const;
    void SetRestingSpin(float degreesPerSecond);  // slower turning counts as rest; 17 by default
    void WakeUp();

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnObjectChanged(ObjectChange change) override;

private:
    friend class BodyList;
    friend class ContactList;
    friend class Simulation;

    float mass_ = 1;
    float drag_ = 0;
    float angularDrag_ = 0.05f;
    Vec3 turns_{1};  // 0 for each frozen axis
    bool kinematic_ = false;
    bool gravity_ = true;
    bool interpolated_ = true;
    bool detects_ = true;

    void Changed();  // Bullet's body has to be built again
    btRigidBody& Ready() const;

    // --- kept by the simulation
    int number_ = 0;
    int index_ = -1;  // in the list of bodies; -1 when the simulation does not know this
    int queueIndex_ = -1;
    // Places in the simulation's lists of the same names.
    int dynamicPlace_ = -1, drivenPlace_ = -1, restingPlace_ = -1, freshPlace_ = -1;
    bool rebuild_ = false;    // colliders, mass or kind changed
    bool moved_ = false;      // by the game, since the simulation last looked
    bool byGame_ = false;     // moved by the game since the last step
    bool dragged_ = false;    // moved along while the simulation placed a parent
    bool fresh_ = true;       // came since the last tick; the game may still put it anywhere
    bool inWorld_ = false;    // in Bullet's world
    int depth_ = 0;           // parents above the object
    float thickness_ = 0;     // metres; a shorter move can't jump over anything
    Vec3 tested_{0};          // where the centre was when contacts were last looked for
    Vec3 velocityBefore_{0};  // at the last step's beginning
    std::vector<Collider*> colliders_;
    std::vector<Collider*> solids_;  // the colliders that aren't triggers; they make the body's shape
    Pose center_;                    // of mass, in the object's space
    std::unique_ptr<btCollisionShape> compound_;
    std::unique_ptr<btRigidBody> body_;
    // Where the object stood at the last step's beginning, where it stands now, and where it is shown on its
    // way from one to the other.
    Pose before_, now_, shown_;
    bool isShown_ = false;
};

}  // namespace engine
