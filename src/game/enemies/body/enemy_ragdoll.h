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
    bool noBody = false;  // it vanishes as soon as it goes limp
    bool instantWeaponDetachment = false;
    float angularDragValue = 10;  // of his limbs, each second

    void EnableRagdoll(Vec3 impulse);  // goes limp; the hips fly off with this velocity
    void DisableRagdoll();             // the animation takes over again
    void Freeze();                     // stops where it is
    void Unfreeze();
    void SetBonesKinematic(bool kinematic);
    void EnableColliders();
    void DisableColliders();
    bool IsCollidersEnabled() const;

    void ReleaseWeapons(Vec3 velocity);  // what he still holds flies off

    void SetBodyUndetectable() { hideBody_ = true; }  // no one will notice this corpse
    bool CanBodyBeSeen() const { return !hideBody_; }

    void OnCreated() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void SwitchLivingBody(bool on);
    Routine DropWeapons();

    bool hideBody_ = false;
    Ref<EnemySkinHost> skinHost_;
    Ref<Rigidbody> body_;  // of the living enemy
    Ref<Collider> collider_;
};

// The same for a thing: all bodies on it and below it fall, or are held where they are and touch nothing.
class RagdollController final : public Component {
public:
    void EnableRagdoll() { Switch(true); }
    void DisableRagdoll() { Switch(false); }

private:
    void Switch(bool falls);
};

}  // namespace game
