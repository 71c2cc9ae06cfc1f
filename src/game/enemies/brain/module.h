#pragma once
#include "engine/animation/animator_graph.h"
#include "engine/scene/component.h"
#include "game/enemies/tuning/data_provider.h"

namespace game {

class IHittable;

// One thing an enemy can be busy with: walking his round, investigating a noise, attacking. In most ticks of
// play, the enemy's MasterFSM calls Act on the current module.
class ModuleFSM : public Component, public IDataUser {
public:
    // Parameters of the enemies' animators; a zombie's has only some of them.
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

    bool Initialized = false;  // Setup has given the module its numbers
    bool Active = false;       // the module is the current one of its master

    virtual void Act(float delta) = 0;
    virtual void Interrupt() = 0;  // the master switches to another module, or starts this one anew
    virtual bool IsFinished() const = 0;
    // Enable is called at the end of a stun, Disable at its start and at the enemy's death.
    virtual void Enable() = 0;
    virtual void Disable() = 0;

    void OnEnabled() override;

protected:
    // Unsubscribes from events at the enemy's death, since his corpse stays in the level with its components.
    virtual void StopHearing() {}
    // Whether the module's enemy has been killed. Routines and timers may go on after his death, and must
    // ask.
    bool OwnerDied() const;

private:
    void OnOwnerDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

}  // namespace game
