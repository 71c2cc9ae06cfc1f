#pragma once
#include "engine/animation/animator_graph.h"
#include "engine/scene/component.h"
#include "game/enemies/tuning/data_provider.h"

namespace game {

class IHittable;

// One thing an enemy can be busy with: walking his round, looking into a noise, attacking. The enemy's
// MasterFSM calls Act every tick on the current module.
class ModuleFSM : public Component, public IDataUser {
public:
    // Parameters of every enemy's animator.
    static constexpr AnimatorName ANIMATOR_DODGING = "Dodging";
    static constexpr AnimatorName ANIMATOR_ROTATEL = "Rotate L";
    static constexpr AnimatorName ANIMATOR_ROTATER = "Rotate R";
    static constexpr AnimatorName ANIMATOR_WALKING = "Walking";
    static constexpr AnimatorName ANIMATOR_AIM = "Aiming";
    static constexpr AnimatorName ANIMATOR_NOAIM = "NoAiming";
    static constexpr AnimatorName ANIMATOR_SHOOT = "Fire";
    static constexpr AnimatorName ANIMATOR_PREPAREHIT = "PrepareHit";
    static constexpr AnimatorName ANIMATOR_HIT = "Hit";
    static constexpr AnimatorName ANIMATOR_IDLE = "Go Idle";

    bool Initialized = false;  // Setup has given it its numbers
    bool Active = false;       // is its master's current module

    virtual void Act(float delta) = 0;
    virtual void Interrupt() = 0;  // the master switches to another module
    virtual bool IsFinished() const = 0;
    // Called at the end and at the start of a stun; Disable is also called at the enemy's death.
    virtual void Enable() = 0;
    virtual void Disable() = 0;

    void OnEnabled() override;

protected:
    // Unsubscribes from events at the enemy's death, since his corpse stays in the level with its components.
    virtual void StopHearing() {}
    // Whether the enemy it belongs to has been killed. Routines and timers outlive him and must ask.
    bool OwnerDied() const;

private:
    void OnOwnerDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

}  // namespace game
