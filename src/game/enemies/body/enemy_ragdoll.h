#pragma once
#include "engine/core/ref.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Collider;
class Rigidbody;
}  // namespace engine

namespace game {

class EnemySkinHost;
class IHittable;

// Lets an enemy's body fall when he dies, and knows whether others may notice the corpse.
class EnemyRagdoll final : public Component {
public:
    bool noBody = false;  // the body vanishes right after it goes limp
    bool instantWeaponDetachment = false;
    float angularDragValue = 10;  // angular drag of the limbs

    void EnableRagdoll(Vec3 impulse);  // the body goes limp, and its hips get this velocity
    void DisableRagdoll();             // the animation moves the body again
    void Freeze();                     // the limp body stops where it is
    void Unfreeze();
    void SetBonesKinematic(bool kinematic);
    void EnableColliders();
    void DisableColliders();
    bool IsCollidersEnabled() const;

    void ReleaseWeapons(Vec3 velocity);  // weapons that the enemy still holds fly off

    void SetBodyUndetectable() { hideBody_ = true; }  // no one will notice this corpse
    bool CanBodyBeSeen() const { return !hideBody_; }

    void OnCreated() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void SwitchLivingBody(bool on);
    Routine DropWeapons();

    bool hideBody_ = false;
    Ref<EnemySkinHost> skinHost_;
    Ref<Rigidbody> body_;  // used only while the enemy lives
    Ref<Collider> collider_;
};

// Lets a thing fall to pieces: all rigid bodies on its object and below fall, or are held in place without
// collisions.
class RagdollController final : public Component {
public:
    void EnableRagdoll() { Switch(true); }
    void DisableRagdoll() { Switch(false); }

private:
    void Switch(bool falls);
};

}  // namespace game
